#include "archive/Settings.h"

#include "foundation/Raise.h"

void SettingsPass::Note(int error, int memberCode) {
  if (!error || memberCode == optionalMember) return;
  m_error = memberCode ? Push(memberCode, m_record) : error;
}

int SettingsPass::Finish(int recordCode) const { return m_error && recordCode ? Push(recordCode, m_record) : m_error; }
