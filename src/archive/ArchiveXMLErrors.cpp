#include "foundation/Catalogue.h"

namespace {

constexpr ErrorRow errors[] = {
    {1100, Cascade, "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECT)"},
    {1101, Root,
     "ZArchiveXML::ReadObject(ZAnyObject* argument) Error  \n\t Class ID of argument is not equal to class ID of "
     "object in file with the same tag \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECT_WRONGCLASSID)"},
    {1102, Root,
     "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t Instantiation of object failed\n\t "
     "(ZARCHIVEXML_READOBJECT_ANYOBJECT_RUNTIMEINSTANTIATIONFAILED)"},
    {1103, Root,
     "ZArchiveXML::ReadObject(ZAnyObject& argument) Error  \n\t &argument==0 \n\t "
     "(ZARCHIVEXML_READOBJECT_ANYOBJECT_NOMEMORYALLOCATED)"},
    {1104, Root,
     "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t Object not found in archive\n\t "
     "(ZARCHIVEXML_READOBJECT_ANYOBJECT_OBJECTNOTFOUND)"},
    {1105, Cascade, "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY)"},
    {1106, Root,
     "ZArchiveXML::ReadObject(ZAnyObject*& objectArray) Error  \n\t &objectArray ==0 \n\t "
     "(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_NOMEMORY)"},
    {1107, Root,
     "ZArchiveXML::ReadObject(ZAnyObject** objectArray) Error  \n\t An array element not found\n\t "
     "(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_ARRAYELEMENTNOTFOUND)"},
    {1108, Root,
     "ZArchiveXML::ReadObject(ZAnyObject** objectArray) Error  \n\t objectArray not found in "
     "archive\n\t(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_OBJECTNOTFOUND)"},
    {1109, Cascade,
     "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t (ZARCHIVEXML_READFIXEDARRAY)"},
    {1110, Cascade,
     "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t value == 0 \n\t "
     "(ZARCHIVEXML_READFIXEDARRAY_NOMEMORY)"},
    {1111, Cascade,
     "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t Could not find object in archive "
     "\n \t (ZARCHIVEXML_READFIXEDARRAY_SIZEMISMATCH)"},
    {1112, Cascade,
     "ZArchiveXML::ReadObject(T* value) Error  \n\t value==0 \n\t (ZARCHIVEXML_READOBJECT_T_NOMEMORYALLOCATED)"},
    {1113, Root,
     "ZArchiveXML::ReadObject(T*) Error  \n\t Could not find object in archive \n\t "
     "(ZARCHIVEXML_READOBJECT_T_OBJECTNOTFOUND)"},
    {1114, Cascade, "ZArchiveXML::WriteObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_WRITEOBJECT_ANYOBJECT)"},
    {1115, Root,
     "ZArchiveXML::WriteObject() Error \n\t Archive opened as read-only. (ZARCHIVEXML_WRITEOBJECT_READONLY_ARCHIVE)"},
    {1116, Cascade, "ZArchiveXML::WriteObject(T*) Error  \n\t (ZARCHIVEXML_WRITEARRAY)"},
    {1117, Cascade,
     "ZArchiveXML::WriteObject(ZAnyObject**,int size) Error  \n\t (ZARCHIVEXML_WRITEOBJECT_ZANYOBJECTARRAY)"},
    {1118, Cascade, "ZArchiveXML::WriteMatrix() Error  \n\t (ZARCHIVEXML_WRITEMATRIX)"},
    {1119, Cascade,
     "ZArchiveXML::WriteMatrix(size,columns) Error  \n\t size%columns != 0\n\t (ZARCHIVEXML_WRITEMATRIX_INVALID_SIZE)"},
    {1120, Cascade, "ZArchiveXML::Close() Error  \n\t (ZARCHIVEXML_CLOSE)"},
    {1121, Cascade, "ZArchiveXML::Open() Error  \n\t (ZARCHIVEXML_OPEN)"},
    {1122, Cascade,
     "ZArchiveXML::Open() Error  \n\t File does not exist. Error creating new file\n\t "
     "(ZARCHIVEXML_OPEN_FILECREATIONFAILED)"},
    {1123, Root,
     "ZArchiveXML::Open() Error  \n\t Error closing file ${filepath}.\n\t (ZARCHIVEXML_OPEN_FILECLOSEFAILED)"},
    {1124, Root, "ZArchiveXML::Open() Error  \n\t No file name specified\n\t (ZARCHIVEXML_OPEN_NOFILENAME)"},
    {1125, Root,
     "ZArchiveXML::Open() Error  \n\t The file ${filepath} does not exist\n\t (ZARCHIVEXML_OPEN_NOFILEFORREADING)"},
    {1126, Root,
     "ZArchiveXML::Open() Error  \n\t The XML document in the file  ${filepath} is not well-formed. \n\t Offending "
     "text: ${xmlError} \n\t (ZARCHIVEXML_XMLPARSER)"},
    {1127, Cascade, "ZArchiveXML::WriteContainer() Error. (ZARCHIVEXML_WRITESIMPLECONTAINER)"},
    {1128, Cascade, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY)"},
    {1129, Cascade, "ZArchiveXML::ReadMap() Error. (ZARCHIVEXML_READMAP)"},
    {1130, Cascade, "ZArchiveXML::ReadObjectContainer() Error. (ZARCHIVEXML_READOBJECTCONTAINER)"},
    {1131, Cascade, "ZArchiveXML::ReadObjectContainer() Error. (ZARCHIVEXML_READOBJECTCONTAINER_ELEMENTNOTFOUND)"},
    {1132, Cascade, "ZArchiveXML::ReadObjectMap() Error. (ZARCHIVEXML_READOBJECTMAP)"},
    {1133, Cascade, "ZArchiveXML::ReadObjectMap() Error. (ZARCHIVEXML_READOBJECTMAP_VALUENOTFOUND)"},
    {1134, Root,
     "ZArchiveXML::Close() Error  \n\t Could not save the archive to file \n\t (ZARCHIVEXML_CLOSE_SAVE_FAILED)"},
    {1135, Cascade, "ZArchiveXML::ReadMatrix() Error  \n\t (ZARCHIVEXML_READMATRIX)"},
    {1136, Cascade,
     "ZArchiveXML::ReadMatrix(size,columns) Error\n\t size%columns != 0 \n\t(ZARCHIVEXML_READMATRIX_INVALID_SIZE)"},
    {1137, Cascade,
     "ZArchiveXML::ReadMatrix() Error \n\t No memory allocated for the object \n\t (ZARCHIVEXML_READMATRIX_NOMEMORY)"},
    {1138, Root,
     "ZArchiveXML::ReadMatrix() Error  \n\t Object missing from the input file \n\t "
     "(ZARCHIVEXML_READMATRIX_OBJECTNOTFOUND)"},
    {1139, Cascade, "ZArchiveXML::ReadPolymorfObject() Error  \n\t (ZARCHIVEXML_READOBJECTPOLYMORF_ANYOBJECT)"},
    {1140, Root, "ZArchiveXML::ReadPolymorfObject() Error  \n\t (ZARCHIVEXML_READOBJECTPOLYMORF_ANYOBJECT_INSTANCE)"},
    {1141, Cascade, "ZArchiveXML::ReadFixedArray() Error  \n\t (ZARCHIVEXML_READFIXEDARRAY_OBJECTNOTFOUND)"},
    {1142, Root, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY_OBJECTNOTFOUND)"},
    {1143, Root, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY_NOMEMORY)"},
    {1144, Root,
     "ZArchiveXML::CreateXmlTag() Error  \n\t The name for the setting contains invalid characters.\n\t "
     "(ZARCHIVEXML_INVALID_TAGNAME)"},
    {1145, Root,
     "ZArchiveXML::Close() Error  \n\t Could not open file for writing \n\t File might be write protected \n\t "
     "(ZARCHIVEXML_CLOSE_OPENFILE_FAILED)"},
    {1146, Root,
     "ZArchiveXML::ReadObject(FltMatrix*) Error  \n\t Failed to read matrix. \n\t "
     "(ZARCHIVEXML_READOBJECT_NOFLTMATRIX)"},
    {1147, Root,
     "ZArchiveXML::SetContents() Error  \n\t XML document is not well-formed. \n\t "
     "(ZARCHIVEXML_SETCONTENTS_MALFORMEDXML)"},
    {1148, Cascade, "ZArchiveXML::Open() Error  \n\t (ZARCHIVEXML_OPEN_NOWRITEPERMISSION)"},
    {1149, Root,
     "ZArchiveXML::ReadContainer() Error  \n\t Container element not found. \n\t "
     "(ZARCHIVEXML_READCONTAINER_OBJECTNOTFOUND)"}};
constexpr TraceNames names[] = {{11, "ZArchiveXML"}};

}  // namespace

extern const Catalogue archiveXMLCatalogue{errors, names};
