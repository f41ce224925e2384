// What lies outside the game: reports, purchases, medals, remote values and logs, and the web page.
#include <gmock/gmock-matchers.h>

#include <set>

#include "engine/server.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "services/SocialManager.hpp"
#include "services/games/AchievementsControl.hpp"
#include "services/games/SocialAPI.hpp"
#include "services/games/gui_AchievementPlank.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/reports/KestServer.hpp"
#include "services/reports/RemoteLogger.hpp"
#include "services/settings/RemoteSettingsController.hpp"
#include "services/store/IAPManager.hpp"
#include "shell/shell.hpp"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// The services' objects in an empty scene, with the player's consent.
struct ServicesTest : ShellTest {
  // The fixture turns on consent and marks the game as initialised, so a test that is about
  // missing consent has to withdraw it itself. The mark is static and outlives the fixture, which
  // is why the destructor takes it back.
  ServicesTest()
      : ShellTest(
            "scene zone1\n  signs:servicesigns\n  cameraGuiWindows +Camera 10 10 presets=\"main fit\"\n") {
    Saves::curSaves->GDRP_SHOWN = true;
    GameEnter::initialized = true;
  }
  ~ServicesTest() override { GameEnter::initialized = false; }

  template <class T>
  Ref<T> add() {
    // Each service gets an object of its own. The result can be empty, as with a second
    // KestServer.
    return game.w.make("service")->template add<T>();
  }
  // Reads the file, changes one value and writes everything back, so values set earlier in the
  // same test remain.
  static void set(const std::string& name, const std::string& value) {
    auto values = Files::readValues(Files::data() + "/services.txt");
    values[name] = value;
    Files::writeValues(Files::data() + "/services.txt", values);
  }
};

// --- the logging server -------------------------------------------------------------------------------

TEST_F(ServicesTest, ReportsGoToTheLoggingServer) {
  // Six reports are made and four arrive. The first is made before there is an address and the
  // second without consent, and neither is sent later. The client exists before the address is
  // set, so it has to notice the address afterwards.
  WebServer server;
  auto client = add<KestServer>();
  KestServer::LogKestmoorGems("early", "1");  // there is no address yet
  set("logging_server", server.address());
  Saves::curSaves->GDRP_SHOWN = false;
  KestServer::LogKestmoorGems("unasked", "2");
  Saves::curSaves->GDRP_SHOWN = true;

  Utilities::uniueID = "me";
  // Two and a half days after the start of the game, which the purchase report has to give as t=2.
  data.curdate = Saves::statistics->timeStartedGame + 86400 * 2.5;
  KestServer::LogKestmoorGems("bonus3", "6");
  KestServer::LogKestmoorGems("", "7");
  Utilities::LogKestmoorPurchase("prisms_50", 1000000.5f, "EUR");
  KestServer::LogKestmoorSaveCrash("Serialize", true, "disk & co", "/save", "");
  // An empty form means that the client has finished sending it. The server is asked separately,
  // because the requests are counted on its side.
  ASSERT_TRUE(
      WebServer::wait([&] { return !client->formGems && !client->formPurchase && !client->formSaveCrash; }));
  ASSERT_TRUE(WebServer::wait([&] { return server.requests().size() == 4; }));
  // The order of arrival isn't fixed, so neither is the order here. The crash report is matched by
  // a pattern because the fields about the system and the device differ between machines. Its
  // message shows the encoding: "disk & co" travels as disk%20%26%20co.
  EXPECT_THAT(
      server.requests(),
      testing::UnorderedElementsAre(
          "POST /qv7data/loggem.php uid=bonus3&pr=6&ud=me", "POST /qv7data/loggem.php uid=&pr=7&ud=me",
          "POST /qv7data/logpur.php i=prisms_50&v=1000000.5&iso=EUR&t=2&ud=me",
          testing::ContainsRegex(
              "POST /qv7data/logsave.php "
              "t=251[0-9.]+&tp=Serialize&sl=1&mes=disk%20%26%20co&dp=%2Fsave&ud=me&os=.*&dn="
              ".*&dm=.*&st=$")));
}

TEST_F(ServicesTest, AnUnreachableLoggingServerIsOnlyLogged) {
  WebServer server("500 Broken");
  set("logging_server", server.address());
  auto client = add<KestServer>();
  auto second = add<KestServer>();
  // The second instance must give way, and self must still point to the first.
  EXPECT_FALSE(second);
  EXPECT_EQ(KestServer::self, client);
  KestServer::LogKestmoorGems("bonus3", "6");
  ASSERT_TRUE(WebServer::wait([] { return theLog().has("ERROR LOG Gem: HTTP status 500"); }));
  // After a failed request the form is still there; only a successful one clears it, as the test
  // above expects.
  EXPECT_TRUE(client->formGems);
}

// --- analytics ----------------------------------------------------------------------------------------

struct Recorder : AnalyticsService {
  // Refers to a string of the fixture, so the test can read the notes without getting at the
  // recorder again.
  std::string& heard;
  bool broken = false;
  explicit Recorder(std::string& notes) : heard(notes) {}
  // Writes one line for each event: the kind, the name and then the parameters as key=value. A
  // broken recorder throws before it notes anything, so a failed event leaves no trace in the
  // string.
  bool send(std::string_view kind, std::string_view name, const ReportParameters& parameters) override {
    if (broken) throw std::runtime_error("no service");
    heard += std::string(kind) + " " + std::string(name);
    for (auto& [key, value] : parameters) heard += " " + key + "=" + textOf(value);
    heard += "\n";
    return true;
  }
};

struct AnalyticsTest : ServicesTest {
  Ref<AnalyticsControl> analytics = add<AnalyticsControl>();
  std::string engine, census, socnet;
  AnalyticsTest() {
    // Puts recorders in the place of all three services, so a test can see which of them an event
    // reached and in what shape.
    analytics->engine = std::make_unique<Recorder>(engine);
    analytics->census = std::make_unique<Recorder>(census);
    analytics->socnet = std::make_unique<Recorder>(socnet);
  }
};

// The engine hears both events, while the social network hears only of the spent gems and gets
// valueToSum in addition. The logging server has "bonus3" and "6" in its first two fields, which
// joined make "bonus36". Parameters arrive sorted by key, so gems stands before item_id although
// it was given second.
TEST_F(AnalyticsTest, SpentGemsReachThreeReceivers) {
  auto server = add<KestServer>();
  EXPECT_TRUE(analytics->ReportCustomEvent("GEMS_SPENT", {{"item_id", "bonus3"}, {"gems", 6}}));
  EXPECT_TRUE(analytics->ReportCustomEvent("quest_start", {{"id", 1.5f}}));
  EXPECT_EQ(engine, "custom GEMS_SPENT gems=6 item_id=bonus3\ncustom quest_start id=1.5\n");
  EXPECT_EQ(socnet, "custom GEMS_SPENT gems=6 item_id=bonus3 valueToSum=1\n");
  EXPECT_EQ(server->formGems->at(0).second + server->formGems->at(1).second, "bonus36");
  // Without its parameters the event can't be reported. The caller gets false and the log an
  // entry, but no exception.
  EXPECT_FALSE(analytics->ReportCustomEvent("GEMS_SPENT", {}));
  EXPECT_TRUE(theLog().has("Error with analytics"));
}

TEST_F(AnalyticsTest, ShapesItsEvents) {
  // The step "btn_globalmap" counts as reported although the engine never hears of it; only the
  // next step is noted.
  EXPECT_TRUE(analytics->ReportTutorialStep("tut", 3, "btn_globalmap"));
  EXPECT_TRUE(analytics->ReportTutorialStep("tut", 4, "fight"));
  EXPECT_EQ(engine, "tutorial_step tut:4 stepname=fight\n");
  // An empty part is left out of the joined name: without a level it is just "RedLevels", with one
  // "RedLevels:Level2". The phase given after an empty level doesn't appear at all.
  analytics->ReportCensusProgressionEvent("Begin", "RedLevels", "", "phase", 0);
  analytics->ReportCensusProgressionEvent("Complete", "RedLevels", "Level2", "", 70);
  analytics->ReportCensusResourceSink("Gold", 5, "Quest", "z1q1");
  EXPECT_EQ(census,
            "start RedLevels points=0\ncomplete RedLevels:Level2 points=70\nsink Gold amount=5 item=z1q1 "
            "itemtype=Quest\n");
}

// First all services throw, and the callers must get false or simply no exception. Then the
// services work again but consent is missing. The last line covers both halves, since nothing may
// have been noted in either.
TEST_F(AnalyticsTest, NeitherFailuresNorMissingConsentReachTheGame) {
  for (auto* service : {&analytics->engine, &analytics->census, &analytics->socnet})
    static_cast<Recorder&>(**service).broken = true;
  EXPECT_FALSE(analytics->ReportCustomEvent("x"));
  EXPECT_FALSE(analytics->ReportLevelComplete(1, "one", 2));
  EXPECT_NO_THROW(analytics->ReportCensusTutorialStart("tut"));
  EXPECT_NO_THROW(analytics->ReportSocnetEventFinishedLastTutorial());
  for (auto* service : {&analytics->engine, &analytics->census, &analytics->socnet})
    static_cast<Recorder&>(**service).broken = false;
  Saves::curSaves->GDRP_SHOWN = false;
  EXPECT_FALSE(analytics->ReportLevelQuit(1, "one"));
  EXPECT_EQ(engine + census + socnet, "");
}

// --- the store ----------------------------------------------------------------------------------------

struct StoreTest : ServicesTest {
  Ref<IAPManager> manager = add<IAPManager>();
  // The goods and offers are loaded before the manager starts, so that it finds them when it sets
  // up its products.
  StoreTest() {
    data.prepareShopItems({"data/shopitems"});
    data.prepareActions({"data/actions"});
    manager->startInitialization();
  }
  int gems() { return PlayerInfo::self->cashCard; }
  // A purchase takes some time to finish, so two seconds of the game pass before the caller looks
  // at the result.
  void buy(const std::string& product) {
    manager->buyProduct(product, nullptr, nullptr);
    game.seconds(2);
  }
};

// Without the test store the prices are known, but a purchase ends without gems. It also has to
// end cleanly: neither the mark of a running purchase nor the waiting message may remain.
TEST_F(StoreTest, KnowsThePricesButSellsNothing) {
  ASSERT_TRUE(manager->getProductData("prisms_950"));
  EXPECT_EQ(manager->getProductData("prisms_950")->localizedPriceString, "15.99 €");
  EXPECT_EQ(manager->getProductData("prisms_950_sale")->localizedPriceString, "5.99 €");
  EXPECT_FALSE(manager->getProductData("nothing"));
  buy("prisms_950");
  EXPECT_EQ(gems(), 0);
  EXPECT_FALSE(manager->m_PurchaseInProgress);
  EXPECT_FALSE(manager->isShowWaitMessage);
}

TEST_F(StoreTest, HandsOutWhatWasPaidFor) {
  set("test_store", "on");
  // Called directly and not through buy(), so that no time passes and the purchase is still
  // running when the next one is tried.
  manager->buyProduct("prisms_950_sale", nullptr, nullptr);
  EXPECT_TRUE(manager->m_PurchaseInProgress);
  // This purchase is turned away, but its two seconds let the first one finish. That makes 950
  // gems and not 1000, with one sale of 5.99 in the statistics.
  buy("prisms_50");  // one at a time
  EXPECT_EQ(gems(), 950);
  EXPECT_EQ(Saves::statistics->cash_goods_bought, 1);
  EXPECT_FLOAT_EQ(Saves::statistics->income_cash_from_user, 5.99f);

  // The offer has to be active before it is bought. It brings 600 gems and is used up by the
  // purchase.
  Saves::curSaves->addAction(*data.getActionByName("gemsaction"));
  buy("offer_gemsaction");
  EXPECT_EQ(gems(), 950 + 600);
  EXPECT_FALSE(Saves::curSaves->hasActiveActions());
  // The pack goes into the player's boxes and not straight to the gems, which therefore stay at
  // 1550.
  buy("offer_starterpack");
  EXPECT_EQ(gems(), 950 + 600);
  ASSERT_EQ(Saves::curSaves->shop_boxes.size(), 1u);
  EXPECT_EQ(Saves::curSaves->shop_boxes[0]->name, "starterpack");
}

TEST_F(StoreTest, WhatTheGameDoesntKnowIsNotConfirmed) {
  // An empty id and an unknown one are both answered with false, and neither may change the gems
  // or the number of goods sold.
  for (auto* id : {"", "prisms_of_another_game"}) {
    StoreProduct product;
    product.id = id;
    EXPECT_FALSE(manager->ProcessPurchase(product));
  }
  EXPECT_EQ(gems() + Saves::statistics->cash_goods_bought, 0);
  // An offer found by its discounted product is still that offer.
  data.getShopItemByName("shop_gemsaction")->secret_product_id = "cheap";
  // The function runs within the next step, so its expectations are checked only because
  // game.step() follows.
  game.w.after(manager.get(), 0, [&] {
    EXPECT_TRUE(manager->OnProductConsumed("cheap"));
    // The goods are on disk before the store hears that they are safe.
    EXPECT_EQ(Saves::getSavesFromSlot(Saves::saveSlot)->player->cashCard, 600);
  });
  game.step();
  EXPECT_EQ(gems(), 600);
}

// --- medals and scores --------------------------------------------------------------------------------

/// A service that keeps medals for an account, which may be refused, and knows one more than the game.
struct OtherGames : LocalGames {
  bool refuses = false, isIn = false;
  std::string asked;
  std::set<std::string> unlocked;
  bool hasAccounts() const override { return true; }
  bool signedIn() const override { return isIn; }
  // Notes whether the player was asked aloud or silently, which lets a test read the whole course
  // of attempts from one string. A refusal answers at once with an error and never reaches the
  // local service.
  void signIn(bool interactive, std::function<void(const SignIn&)> done) override {
    asked += interactive ? "aloud " : "silently ";
    isIn = !refuses;
    refuses ? done({"", "refused", 4}) : LocalGames::signIn(interactive, done);
  }
  void signOut(std::function<void()> done) override {
    isIn = false;
    done();
  }
  void unlock(const std::string& medal) override { unlocked.insert(medal); }
  void loadAchievements(bool force, std::function<void(const Achievements&)> done) override {
    // The list is taken by value because it is changed before it is passed on. The marks come only
    // from this account's own set. The foreign medal is put first, so code that matched medals by
    // position instead of by id would be off by one.
    LocalGames::loadAchievements(force, [=, this](Achievements known) {
      for (auto& medal : known.list) medal.unlocked = unlocked.contains(medal.id);
      known.list.insert(known.list.begin(), {"foreign", "Foreign", true});
      done(known);
    });
  }
};

struct GamesTest : ServicesTest {
  GamesTest() { data.prepareAchievements({"data/achievements"}); }
  Ref<SocialAPI> client;
  Ref<AchievementsControl> medals;
  template <class Service = OtherGames>
  Service& enterCity() {
    // The scene comes first, so that the services are made in the city. The service is exchanged
    // before any step is played, which means that the first sign-in already goes to the one under
    // test. The reference returned is good only while the client keeps this service.
    game.play("scene zone1");
    client = add<SocialAPI>();
    client->service = std::make_unique<Service>();
    medals = add<AchievementsControl>();
    return static_cast<Service&>(*client->service);
  }
};

// Steps without consent lead to no sign-in, and the first step after consent does. After a
// sign-out, 70 seconds pass without another attempt, and the wish is kept in the save. Only an
// explicit sign-in overrides it.
TEST_F(GamesTest, SignsInOnlyWithConsentAndNotAfterASignOut) {
  Saves::curSaves->GDRP_SHOWN = false;
  enterCity();
  game.step(3);
  EXPECT_FALSE(client->isUserAuthorized());
  Saves::curSaves->GDRP_SHOWN = true;
  game.step();
  EXPECT_TRUE(client->isUserAuthorized());
  client->SignOut();
  game.seconds(70);
  EXPECT_FALSE(client->isUserAuthorized());
  EXPECT_TRUE(Saves::curSaves->PreventAutoSignIng);
  client->ForceSignIn();
  EXPECT_TRUE(client->isUserAuthorized());
}

/// Also for those who left it while it still asked.
TEST_F(GamesTest, MedalsAreShownOneByOneAlsoWithoutAccounts) {
  Saves::curSaves->PreventAutoSignIng = true;
  enterCity<LocalGames>();
  game.step(3);
  medals->LocateAchievementPanel();
  // The answers are 1 for a medal not yet earned, 2 for an earned one and -1 for an id that
  // doesn't exist, such as 31 below.
  EXPECT_EQ(medals->isAchievementFinished(30), 1);
  // All three are earned at the same moment, so they have to queue and appear in the order in
  // which they were earned.
  for (int id : {4, 2, 30}) medals->UnlockAchievement(id, 0, true);
  std::string seen;
  for (int i = 0; i < 600; ++i) {
    game.step();
    auto icon = medals->achievement_plank->icon->sprite;
    // An icon is noted once for as long as it is shown. The space in front keeps numbers apart:
    // after " 12" a "2" is still new, because the text doesn't end with " 2".
    if (!medals->achievement_plank->free && !seen.ends_with(" " + icon)) seen += " " + icon;
  }
  EXPECT_EQ(seen, " 4 2 30");
  EXPECT_EQ(medals->isAchievementFinished(30), 2);
  EXPECT_EQ(medals->isAchievementFinished(31), -1);
}

// A refused silent attempt is followed by one aloud. After that the 130 seconds bring no third,
// and the refusal is remembered in the save.
TEST_F(GamesTest, ARefusedSignInIsNotRepeated) {
  auto& games = enterCity();
  games.refuses = true;
  game.seconds(130);
  EXPECT_EQ(games.asked, "silently aloud ");
  EXPECT_TRUE(Saves::curSaves->PreventAutoSignIng);
}

// The profile starts with medal 6 and the account with medal 5; afterwards each side has both.
// Medal 1, which neither had, must stay unearned, although the service lists an unlocked medal
// that the game doesn't know.
TEST_F(GamesTest, ProfileAndServiceLearnFromEachOther) {
  auto idOf = [&](int medal) { return data.getAchievementById(medal)->current_store_id(); };
  Saves::curSaves->getSaveAchievementById(6)->finished = true;
  auto& games = enterCity();
  games.unlock(idOf(5));
  medals->SynchronizeAchievementsWithServer();
  game.step(6);
  EXPECT_TRUE(Saves::curSaves->getSaveAchievementById(5)->finished);
  EXPECT_FALSE(Saves::curSaves->getSaveAchievementById(1)->finished);
  EXPECT_EQ(medals->isAchievementFinished(6), 2);
  EXPECT_TRUE(games.unlocked.contains(idOf(6)));
}

// Without accounts, matching with the service must not give a new game the medals of the one
// before. Both are earned and then forgotten, and after the synchronisation medal 5 is still open
// and nothing waits to be shown.
TEST_F(GamesTest, WithoutAccountsEachGameEarnsItsOwnMedals) {
  enterCity<LocalGames>();
  game.step(3);
  for (int id : {5, 6}) medals->UnlockAchievement(id, 0, true);
  game.step();
  medals->forgetGame();
  medals->SynchronizeAchievementsWithServer();
  game.step(6);
  EXPECT_FALSE(Saves::curSaves->getSaveAchievementById(5)->finished);
  EXPECT_EQ(medals->isAchievementFinished(5), 1);
  EXPECT_TRUE(medals->achievements_to_show.empty());
}

// Twelve scores go in and the ten best stay, from high to low. Equal scores each keep their place,
// as the two 40s do, while 2 and 1 drop out.
TEST_F(GamesTest, TheBestScoresAreKept) {
  enterCity();
  for (int score : {5, 900, 40, 40, 7, 1, 2, 3, 4, 6, 8, 9}) client->storeLeaderboardScore(score);
  EXPECT_THAT(LocalGames::scores("longest_watches"), ElementsAre(900, 40, 40, 9, 8, 7, 6, 5, 4, 3));
}

// --- remote values and logs ---------------------------------------------------------------------------

struct RemoteTest : ServicesTest {
  // These values are static and would reach into later tests, so they are set back here.
  ~RemoteTest() override {
    Constants::GEMSACTION_MAX_COUNT = 4;
    Constants::ULTRAPACK_DELAY = 864000;
    Constants::REMOTE_Cash6sale = 0;
    Constants::SALES_Cash6time = Constants::SALES_Cash5time = Constants::SALES_Cash4time = 0;
  }
  // Replaces the whole file, so a value left out of the new text is no longer sent by the
  // operators.
  static void operators(const std::string& text) {
    Files::write(Files::data() + "/remote_settings.txt", text);
  }
};

TEST_F(RemoteTest, ValuesComeFromTheOperators) {
  auto controller = add<RemoteSettingsController>();
  game.step();
  EXPECT_EQ(Constants::SALES_Cash6time, 0);  // nothing was ever received
  operators("MinDateSale=20190301\ncash6saletime=86400\nGEMSACTION_MAX_COUNT=7\nULTRAPACK_DELAY=60\n");
  controller->onFocus(true);
  // The start of 1 March is 1551398400, and the 86400 seconds of the sale are added to it.
  EXPECT_EQ(Constants::SALES_Cash6time, 1551484800);  // 2 March 2019
  EXPECT_EQ(Constants::GEMSACTION_MAX_COUNT, 7);
  EXPECT_EQ(Constants::ULTRAPACK_DELAY, 60);
  // A value that the operators don't mention keeps what the game had.
  EXPECT_EQ(Constants::GUNPACK_QUEST_THRESHOLD, 34);

  // With a date that can't be read, the length of the sale is still taken over. Its end stays as
  // it was, the count remains 7 instead of 9, and the error names the faulty value.
  operators("MinDateSale=soon\ncash6saletime=5\nGEMSACTION_MAX_COUNT=9\n");
  controller->onFocus(true);
  EXPECT_EQ(Constants::REMOTE_Cash6sale, 5);
  EXPECT_EQ(Constants::SALES_Cash6time, 1551484800);
  EXPECT_EQ(Constants::GEMSACTION_MAX_COUNT, 7);
  EXPECT_THAT(Game::errors(), HasSubstr("MinDateSale"));

  // So large a number doesn't fit into a 64-bit integer, so the end of the sale has to be kept and
  // compared as a floating-point number.
  operators("MinDateSale=20190301\ncash6saletime=1e20\n");  // for ever
  controller->onFocus(true);
  EXPECT_GT(Constants::SALES_Cash6time, 1e19);
}

// The 23 lines leave as 10, 10 and 3, and the numbering of the parameters begins at p0 in every
// request. The wait also asks for sema to be clear, so the logger is done before the requests are
// compared.
TEST_F(RemoteTest, TheLogGoesOutTenLinesAtATime) {
  WebServer sink;
  set("log_sink", sink.address() + "/key");
  auto logger = add<RemoteLogger>();
  for (int i = 0; i < 23; ++i) log(std::to_string(i));
  ASSERT_TRUE(WebServer::wait([&] { return sink.requests().size() == 3 && !logger->sema; }));
  auto requests = sink.requests();
  EXPECT_EQ(requests[0], "GET /key?p0=0&p1=1&p2=2&p3=3&p4=4&p5=5&p6=6&p7=7&p8=8&p9=9 ");
  EXPECT_EQ(requests[2], "GET /key?p0=20&p1=21&p2=22 ");
  // Characters are encoded as UTF-16 units in hexadecimal and not as UTF-8 bytes: é becomes %e9, я
  // becomes %44f, and the smiley becomes its two surrogates. A space turns into a plus, and even
  // the hyphen and the underscore are encoded.
  EXPECT_EQ(RemoteLogger::UrlEncode("a b-_é\nя🙂"), "a+b%2d%5f%e9%0a%44f%d83d%de42");
}

// --- the web page -------------------------------------------------------------------------------------

TEST_F(ServicesTest, ThePageTellsWhoPlays) {
  struct Page : HostPage {
    std::string& calls;
    explicit Page(std::string& notes) : calls(notes) {}
    void call(const std::string& function, const std::string& argument) override {
      calls += function + "(" + argument + ") ";
    }
  };
  std::string calls;
  auto bridge = add<SocialManager>();
  bridge->page = std::make_unique<Page>(calls);
  // Nothing at all, an address without parameters, and a key without a value: each must leave the
  // bridge unloaded and the user empty.
  for (auto* malformed : {"", "https://page", "https://page?viewer_id=7&auth_key"})
    bridge->RecvParams(malformed);
  EXPECT_FALSE(bridge->IsLoaded);
  EXPECT_EQ(bridge->UserId, "");
  // Only the first equals sign separates name and value, so those at the end of the key belong to
  // it. A last parameter with an empty value does no harm.
  bridge->RecvParams("https://page?viewer_id=42&auth_key=s3cr3t==&x=");
  EXPECT_EQ(bridge->AuthKey, "s3cr3t==");
  EXPECT_EQ(bridge->Protocol, "https");
  // A reply with too few fields creates no player.
  bridge->OnGetPlayer("42,Ann");
  EXPECT_FALSE(bridge->player("42"));
  bridge->OnGetPlayer("42,Maximiliana,Pennyfeather,http://picture");
  // The same user is announced again, yet the calls below contain a single request for the
  // profile.
  bridge->RecvParams("https://page?viewer_id=42&auth_key=s3cr3t==");
  // The full name is shortened to 17 characters and three dots, 20 in all.
  EXPECT_EQ(bridge->player("42")->FormatName(), "Maximiliana Penny...");
  SocialManager::PostToWall("Hello");
  EXPECT_EQ(calls, "GetProfile(42) PostToWall(Hello) ");
  // The key was received twice and must not appear in the log.
  EXPECT_FALSE(theLog().has("s3cr3t"));
}

}  // namespace
