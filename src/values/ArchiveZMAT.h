#pragma once

#include <map>
#include <string>

#include "archive/Archive.h"
#include "math/FltMatrix.h"

// Reads numbers, arrays and matrices by name from the records of a Level 4 MAT-file. Of two with the same name the
// first one counts; texts and sparse or complex matrices are passed over. It cannot write.
class ZArchiveZMAT : public ZArchive {
 public:
  const std::string& GetArchiveType() const override;
  void SelectInputStream(std::istream* in) override;  // reads all of it, or up to a record that is damaged

 protected:
  int ReadValue(std::string_view settingName, Target value) override { return ReadValues(settingName, value); }
  int ReadValues(std::string_view settingName, Target values) override;
  int ReadFltMatrix(std::string_view settingName, math::FltMatrix& matrix) override;

 private:
  bool TakeRecord(std::string_view& bytes);

  std::map<std::string, math::FltMatrix, std::less<>> m_records;
};

// Files of this type have one more record, which says who wrote the file, and when. Nothing here reads it.
using ZArchiveZMATMeta = ZArchiveZMAT;
