#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// The history of a failure on one thread: the root error, then one entry for each operation that gave up because of it.
class ZErrorHandler {
 public:
  static constexpr int capacity = 100;

  void SetRootError(int code, std::string text);  // a new tree; code 0 with an empty text empties it
  void SetError(int code, std::string text);      // on top; when the tree is full its last entry says so

  bool IsEmpty() const { return m_last < 0; }
  int GetCount() const { return m_last + 1; }

  // Indexes are clamped to the entries there are; an empty tree answers 0 and no text.
  int GetRootError() const { return GetErrorCode(0); }
  const std::string& GetRootErrorText() const { return GetErrorText(0); }
  int GetErrorCode(int index) const;
  const std::string& GetErrorText(int index) const;
  bool ContainsError(int code) const;
  bool FindError(int code, int& index) const;
  bool ContainsClassError(std::int16_t classId) const;

  // The form in which a tree travels between threads and programs: code, 0xA7, text, joined by 0xA7, root first.
  std::string GetErrorString() const;
  void SetErrorString(std::string_view text);
  // Brings back a tree that this thread had before, in case later failures have replaced it.
  void RestoreErrorString(std::string_view text);

  // "120011:4014:1900", newest first; a width above 0 breaks the line after a colon.
  std::string GetErrorCodeList(int width) const;

  // What a user reads: the message that fits the tree best, then the list of codes. The messages come from a file, so
  // that they can be changed and translated; it is read when the thread reports for the first time.
  std::string GetErrorReport(int width);
  // The configuration's first line names the file; without a configuration it is this one, beside the program.
  bool LoadMessageMap(const std::string& configuration = "../settings/TarnErrorMap.cfg",
                      const std::string& usualFile = "ErrorMap.csv");
  bool SaveMessageMap() const;  // as "ErrorMap.csv" in the current folder
  void BuildMessageMap();       // from the catalogue: one message for each root error

  // Fills each ${name} of a message from the definitions $name="value" in the texts of errors.
  static std::string ExpandParameters(std::string_view message, std::string_view errorText);

 private:
  struct Entry {
    int code = 0;
    std::string text;
  };
  struct Message {
    int context = 0;  // a code that the tree must hold as well; 0 for none
    std::string text;
  };
  const Entry& At(int index) const;
  std::string ChooseMessage() const;

  std::array<Entry, capacity> m_entries;
  int m_last = -1;
  std::multimap<int, Message> m_messages;  // by root code
  bool m_messagesLoaded = false;
};

ZErrorHandler& GetErrorHandler();  // the calling thread's own
