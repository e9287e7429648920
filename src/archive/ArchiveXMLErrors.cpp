/*
 * Joins the archive's error rows and trace names in one catalogue.
 */
#include "archive/ArchiveXMLErrors.h"

namespace {

constexpr TraceNames names[] = {{11, "ZArchiveXML"}};

}  // namespace

// Without extern a const object would be visible in this source file only.
extern const Catalogue archiveXMLCatalogue{archiveError, names};
