#pragma once
// Who asks the player a question and hears the answer.

class qv7_YesNoHandler {
 public:
  virtual ~qv7_YesNoHandler() = default;
  /// 1 yes, 0 no; or what came of a purchase that the window made itself.
  virtual void YesNoResult(int result) = 0;
};
