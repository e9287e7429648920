#pragma once

#include <set>
#include <string>

#include "archive/Archive.h"

// Numbers as statements that mathematical tools read and write:
//
//   gain = 5;
//   point = [ 1.0000; 2.0000; -inf ];      semicolons or line ends separate rows, blanks or commas separate numbers
//   bytes = [ 1 2 3 ]';
//
// Statements end with a semicolon or with their line. Of two with the same name the first one counts.
class ZArchiveM : public ZArchive {
 public:
  const std::string& GetArchiveType() const override;
  void SelectInputStream(std::istream* in) override;  // reads all of it
  void SelectOutputStream(std::ostream* out) override;

 protected:
  int WriteValue(std::string_view settingName, Source value) override;
  int WriteFltMatrix(std::string_view settingName, const math::FltMatrix& matrix) override;
  int WriteValues(std::string_view settingName, Source values) override;
  int ReadValue(std::string_view settingName, Target value) override;
  int ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) override;
  int ReadValues(std::string_view settingName, Target values) override;

 private:
  struct Rows;

  int Write(std::string_view settingName, std::string_view value, int writtenError);
  int Read(std::string_view settingName, Rows& rows);

  std::string m_input;
  std::ostream* m_output = nullptr;
  std::set<std::string, std::less<>> m_written;
};
