// Requests to web servers.
#include "engine/platform/http.hpp"

#include <gmock/gmock-matchers.h>

#include "engine/server.hpp"
#include "game.hpp"

namespace {

// Each request gets note() as its callback, which collects replies in order of arrival; answered()
// then waits for a number of them in total, so later waits in a test count the earlier replies
// too.
struct HttpTest : testing::Test {
  Game game;
  // Carries nothing but its lifetime, on which the delivery of a reply depends.
  struct Asker : Alive {
  } asker;
  std::vector<Http::Reply> replies;
  Http::Done note() {
    return [this](const Http::Reply& reply) { replies.push_back(reply); };
  }
  bool answered(size_t count = 1) {
    return WebServer::wait([&] { return replies.size() >= count; });
  }
};

TEST_F(HttpTest, SendsFormsInOrderAndEncoded) {
  WebServer server("200 OK", "Grüße");
  Http::post(&asker, server.address() + "/log.php",
             {{"uid", "a&b = c"}, {"empty", ""}, {"iso", "Ж"}, {"a", "1"}}, note());
  // A reply never comes from inside the call that asks, only later while the test waits.
  EXPECT_TRUE(replies.empty());
  ASSERT_TRUE(answered());
  // Fields keep the order given, a space becomes %20 and not a plus, and Ж goes out as its two
  // UTF-8 bytes.
  EXPECT_THAT(server.requests(),
              testing::ElementsAre("POST /log.php uid=a%26b%20%3D%20c&empty=&iso=%D0%96&a=1"));
  EXPECT_EQ(replies[0].error, "");
  EXPECT_EQ(replies[0].body, "Grüße");
}

TEST_F(HttpTest, TellsWhatWentWrong) {
  WebServer refusing("503 Busy", "later");
  Http::get(&asker, refusing.address() + "/?q=1", note());
  ASSERT_TRUE(answered());
  EXPECT_THAT(refusing.requests(), testing::ElementsAre("GET /?q=1 "));
  EXPECT_EQ(replies[0].error, "HTTP status 503");

  refusing.close();
  // Nobody listens at this address any more, so the error comes from the connection and not from a
  // status.
  Http::get(&asker, refusing.address(), note());
  // A local file is no web address: it must give an error and no contents.
  Http::get(&asker, "file:///etc/hostname", note());
  ASSERT_TRUE(answered(3));
  EXPECT_NE(replies[1].error, "");
  EXPECT_NE(replies[2].error, "");
  EXPECT_EQ(replies[1].body + replies[2].body, "");
}

TEST_F(HttpTest, AnswersDontReachTheDead) {
  WebServer server;
  {
    Asker shortLived;
    Http::get(&shortLived, server.address() + "/first", note());
  }
  Http::get(&asker, server.address() + "/second", note());
  ASSERT_TRUE(answered());
  // Makes sure that the first request did go out; the steps after it give a stray reply time to
  // show up.
  ASSERT_TRUE(WebServer::wait([&] { return server.requests().size() == 2; }));
  game.step(3);
  EXPECT_EQ(replies.size(), 1u);
}

}  // namespace
