#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/ErrorTree.h"

// The error tree of one thread, and the messages that it is told in.
class ZErrorHandler : public ZErrorTree {
 public:
  const ZErrorTree& GetErrors() const { return *this; }
  void SetErrors(const ZErrorTree& errors) { static_cast<ZErrorTree&>(*this) = errors; }
  void SetErrorString(std::string_view text);  // what a peer has sent; a text that is no tree changes nothing

  // What a user reads: the message that fits the tree best, then the list of codes. The messages come from a file, so
  // that they can be changed and translated; it is read when the thread reports for the first time. Where nobody has
  // worded a message, the root's own text says more than its codes.
  std::string GetErrorReport(int width) { return GetErrorReport(*this, width); }
  std::string GetErrorReport(const ZErrorTree& errors, int width);
  // The configuration's first line names the file; without a configuration it is this one, beside the program.
  bool LoadMessageMap(const std::string& configuration = "../settings/TarnErrorMap.cfg",
                      const std::string& usualFile = "ErrorMap.csv");
  bool SaveMessageMap() const;  // as "ErrorMap.csv" in the current folder
  void BuildMessageMap();       // from the catalogue: one message for each root error

  // Fills each ${name} of a message from the definitions $name="value" in the texts of errors. One that nobody has
  // told, such as an older peer, is left out.
  static std::string ExpandParameters(std::string_view message, std::string_view errorText);

 private:
  struct Message {
    int context = 0;  // a code that the tree must hold as well; 0 for none
    std::string text;
  };
  std::string ChooseMessage(const ZErrorTree& errors) const;

  std::multimap<int, Message> m_messages;  // by root code
  bool m_messagesLoaded = false;
};

ZErrorHandler& GetErrorHandler();  // the calling thread's own
