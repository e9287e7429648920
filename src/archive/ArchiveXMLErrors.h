/*
 * Holds the error rows of ZArchiveXML as constants, each with a number, a kind and a message text.
 * The methods hand them to Raise where trouble is first met and to Push where a call below has
 * failed, so one failure can leave a chain, such as valueNotFound below readingFixedArray. Names
 * in ${ } within a text belong to the keys given to Raise, so both spellings must agree. The
 * function named in a text is not always the method that reports it, as several rows serve more
 * than one.
 */
#pragma once

#include "foundation/Catalogue.h"

/* The type exists for its one object, archiveError; inline makes that the same object in all
   sources that include the header. */
inline constexpr struct ArchiveErrors {
  /* Pushed when the object's own ReadObject fails, after its element was found and its class
     accepted. */
  ErrorRow readingObject{1100, Cascade,
                         "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECT)"};
  /* ReadNewObject raises this too, when the caller's accepts turns down the object just created
     from classID. */
  ErrorRow wrongClass{
      1101, Root,
      "ZArchiveXML::ReadObject(ZAnyObject* argument) Error  \n\t Class ID of argument is not equal to class ID of "
      "object in file with the same tag \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECT_WRONGCLASSID)"};
  /* CreateObject gave nothing for the classID in the document; the caller's pointer still holds
     what it held before. */
  ErrorRow cannotCreate{1102, Root,
                        "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t Instantiation of object failed\n\t "
                        "(ZARCHIVEXML_READOBJECT_ANYOBJECT_RUNTIMEINSTANTIATIONFAILED)"};
  ErrorRow noObject{1103, Root,
                    "ZArchiveXML::ReadObject(ZAnyObject& argument) Error  \n\t &argument==0 \n\t "
                    "(ZARCHIVEXML_READOBJECT_ANYOBJECT_NOMEMORYALLOCATED)"};
  /* From ReadPolymorfObject it means that no child has a classID of a fitting class, whatever the
     tags are. */
  ErrorRow objectNotFound{1104, Root,
                          "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t Object not found in archive\n\t "
                          "(ZARCHIVEXML_READOBJECT_ANYOBJECT_OBJECTNOTFOUND)"};
  /* Pushed once after the loop, however many of the objects failed. */
  ErrorRow readingObjects{1105, Cascade,
                          "ZArchiveXML::ReadObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY)"};
  ErrorRow noObjects{1106, Root,
                     "ZArchiveXML::ReadObject(ZAnyObject*& objectArray) Error  \n\t &objectArray ==0 \n\t "
                     "(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_NOMEMORY)"};
  ErrorRow elementNotFound{
      1107, Root,
      "ZArchiveXML::ReadObject(ZAnyObject** objectArray) Error  \n\t An array element not found\n\t "
      "(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_ARRAYELEMENTNOTFOUND)"};
  /* Also covers a missing container in ReadEntries and ReadPairs, and in ReadPairs a container
     without key0. */
  ErrorRow objectsNotFound{1108, Root,
                           "ZArchiveXML::ReadObject(ZAnyObject** objectArray) Error  \n\t objectArray not found in "
                           "archive\n\t(ZARCHIVEXML_READOBJECT_ANYOBJECTARRAY_OBJECTNOTFOUND)"};
  /* A cell is missing although the count was right: reading 2 values from an array that holds
     cell0 and cell2 gives this above valueNotFound. */
  ErrorRow readingFixedArray{
      1109, Cascade,
      "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t (ZARCHIVEXML_READFIXEDARRAY)"};
  ErrorRow noFixedArray{
      1110, Cascade,
      "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t value == 0 \n\t "
      "(ZARCHIVEXML_READFIXEDARRAY_NOMEMORY)"};
  /* The array was found, but its number of children differs from the size asked for, such as 3
     cells for 4 values. None of the values has been changed then. */
  ErrorRow wrongSize{1111, Cascade,
                     "ZArchiveXML::ReadFixedArray(string settingName, T *value, int size) Error  \n\t Could not find "
                     "object in archive "
                     "\n \t (ZARCHIVEXML_READFIXEDARRAY_SIZEMISMATCH)"};
  ErrorRow noValue{
      1112, Cascade,
      "ZArchiveXML::ReadObject(T* value) Error  \n\t value==0 \n\t (ZARCHIVEXML_READOBJECT_T_NOMEMORYALLOCATED)"};
  /* Lies at the bottom of the chain when a cell of an array is missing, since ReadCells fetches
     the cells with ReadValue. */
  ErrorRow valueNotFound{1113, Root,
                         "ZArchiveXML::ReadObject(T*) Error  \n\t Could not find object in archive \n\t "
                         "(ZARCHIVEXML_READOBJECT_T_OBJECTNOTFOUND)"};
  ErrorRow writingObject{1114, Cascade,
                         "ZArchiveXML::WriteObject(ZAnyObject*) Error  \n\t (ZARCHIVEXML_WRITEOBJECT_ANYOBJECT)"};
  /* CheckWrite also raises this for a document without a top-level element, as after a failed
     Open. */
  ErrorRow readOnly{
      1115, Root,
      "ZArchiveXML::WriteObject() Error \n\t Archive opened as read-only. (ZARCHIVEXML_WRITEOBJECT_READONLY_ARCHIVE)"};
  ErrorRow writingArray{1116, Cascade, "ZArchiveXML::WriteObject(T*) Error  \n\t (ZARCHIVEXML_WRITEARRAY)"};
  ErrorRow writingObjects{
      1117, Cascade,
      "ZArchiveXML::WriteObject(ZAnyObject**,int size) Error  \n\t (ZARCHIVEXML_WRITEOBJECT_ZANYOBJECTARRAY)"};
  ErrorRow writingMatrix{1118, Cascade, "ZArchiveXML::WriteMatrix() Error  \n\t (ZARCHIVEXML_WRITEMATRIX)"};
  /* Ten values in 4 columns end here, and so does a column count below 1; nothing has been written
     by then. */
  ErrorRow raggedMatrixToWrite{1119, Cascade,
                               "ZArchiveXML::WriteMatrix(size,columns) Error  \n\t size%columns != 0\n\t "
                               "(ZARCHIVEXML_WRITEMATRIX_INVALID_SIZE)"};
  ErrorRow closing{1120, Cascade, "ZArchiveXML::Close() Error  \n\t (ZARCHIVEXML_CLOSE)"};
  /* Pushed on top of malformedFile, or directly when the key gives no cipher. */
  ErrorRow opening{1121, Cascade, "ZArchiveXML::Open() Error  \n\t (ZARCHIVEXML_OPEN)"};
  /* Third in its chain when the new file cannot be saved: cannotSave, closing, then this one. */
  ErrorRow creatingFile{1122, Cascade,
                        "ZArchiveXML::Open() Error  \n\t File does not exist. Error creating new file\n\t "
                        "(ZARCHIVEXML_OPEN_FILECREATIONFAILED)"};
  ErrorRow cannotClose{
      1123, Root,
      "ZArchiveXML::Open() Error  \n\t Error closing file ${filepath}.\n\t (ZARCHIVEXML_OPEN_FILECLOSEFAILED)"};
  ErrorRow noFileName{1124, Root,
                      "ZArchiveXML::Open() Error  \n\t No file name specified\n\t (ZARCHIVEXML_OPEN_NOFILENAME)"};
  ErrorRow noFile{
      1125, Root,
      "ZArchiveXML::Open() Error  \n\t The file ${filepath} does not exist\n\t (ZARCHIVEXML_OPEN_NOFILEFORREADING)"};
  /* Serves all the reasons that Load can give, not just bad XML: a failed read, a file above the
     size limit, one that cannot be deciphered, or another top-level element. Load's answer is
     passed on as xmlError. */
  ErrorRow malformedFile{
      1126, Root,
      "ZArchiveXML::Open() Error  \n\t The XML document in the file  ${filepath} is not well-formed. \n\t Offending "
      "text: ${xmlError} \n\t (ZARCHIVEXML_XMLPARSER)"};
  ErrorRow writingContainer{1127, Cascade, "ZArchiveXML::WriteContainer() Error. (ZARCHIVEXML_WRITESIMPLECONTAINER)"};
  ErrorRow readingArray{1128, Cascade, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY)"};
  /* Pushed when readPair reports an error for one index; it has already run for the indexes before
     that. */
  ErrorRow readingMap{1129, Cascade, "ZArchiveXML::ReadMap() Error. (ZARCHIVEXML_READMAP)"};
  ErrorRow readingObjectContainer{1130, Cascade,
                                  "ZArchiveXML::ReadObjectContainer() Error. (ZARCHIVEXML_READOBJECTCONTAINER)"};
  ErrorRow containerElementNotFound{
      1131, Cascade, "ZArchiveXML::ReadObjectContainer() Error. (ZARCHIVEXML_READOBJECTCONTAINER_ELEMENTNOTFOUND)"};
  ErrorRow readingObjectMap{1132, Cascade, "ZArchiveXML::ReadObjectMap() Error. (ZARCHIVEXML_READOBJECTMAP)"};
  ErrorRow mapValueNotFound{1133, Cascade,
                            "ZArchiveXML::ReadObjectMap() Error. (ZARCHIVEXML_READOBJECTMAP_VALUENOTFOUND)"};
  /* One row for three causes: no text to save, a failed Encipher, or a failed ReplaceFile. */
  ErrorRow cannotSave{
      1134, Root,
      "ZArchiveXML::Close() Error  \n\t Could not save the archive to file \n\t (ZARCHIVEXML_CLOSE_SAVE_FAILED)"};
  ErrorRow readingMatrix{1135, Cascade, "ZArchiveXML::ReadMatrix() Error  \n\t (ZARCHIVEXML_READMATRIX)"};
  /* Decided before the element is looked for, so the cursor has not moved. */
  ErrorRow raggedMatrixToRead{
      1136, Cascade,
      "ZArchiveXML::ReadMatrix(size,columns) Error\n\t size%columns != 0 \n\t(ZARCHIVEXML_READMATRIX_INVALID_SIZE)"};
  ErrorRow noMatrix{
      1137, Cascade,
      "ZArchiveXML::ReadMatrix() Error \n\t No memory allocated for the object \n\t (ZARCHIVEXML_READMATRIX_NOMEMORY)"};
  ErrorRow matrixNotFound{1138, Root,
                          "ZArchiveXML::ReadMatrix() Error  \n\t Object missing from the input file \n\t "
                          "(ZARCHIVEXML_READMATRIX_OBJECTNOTFOUND)"};
  /* Here the object existed and reading its members failed, while cannotCreateAnyClass means that
     CreateObject gave nothing for a class that fits. */
  ErrorRow readingAnyClass{1139, Cascade,
                           "ZArchiveXML::ReadPolymorfObject() Error  \n\t (ZARCHIVEXML_READOBJECTPOLYMORF_ANYOBJECT)"};
  ErrorRow cannotCreateAnyClass{
      1140, Root, "ZArchiveXML::ReadPolymorfObject() Error  \n\t (ZARCHIVEXML_READOBJECTPOLYMORF_ANYOBJECT_INSTANCE)"};
  ErrorRow fixedArrayNotFound{1141, Cascade,
                              "ZArchiveXML::ReadFixedArray() Error  \n\t (ZARCHIVEXML_READFIXEDARRAY_OBJECTNOTFOUND)"};
  /* An array that is present but empty is no error; ReadNewValues returns 0 for it. */
  ErrorRow arrayNotFound{1142, Root, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY_OBJECTNOTFOUND)"};
  ErrorRow noArray{1143, Root, "ZArchiveXML::ReadArray() Error  \n\t (ZARCHIVEXML_READARRAY_NOMEMORY)"};
  /* When the tag of a list is refused, the list's own row comes on top, such as writingArray;
     WriteValue returns this one alone. */
  ErrorRow badName{1144, Root,
                   "ZArchiveXML::CreateXmlTag() Error  \n\t The name for the setting contains invalid characters.\n\t "
                   "(ZARCHIVEXML_INVALID_TAGNAME)"};
  ErrorRow cannotWrite{
      1145, Root,
      "ZArchiveXML::Close() Error  \n\t Could not open file for writing \n\t File might be write protected \n\t "
      "(ZARCHIVEXML_CLOSE_OPENFILE_FAILED)"};
  /* The element was found, but its text could not be read as a matrix; the caller's matrix is
     unchanged. */
  ErrorRow badMatrix{1146, Root,
                     "ZArchiveXML::ReadObject(FltMatrix*) Error  \n\t Failed to read matrix. \n\t "
                     "(ZARCHIVEXML_READOBJECT_NOFLTMATRIX)"};
  /* The archive keeps its former m_readOnly and m_counter when this is raised. */
  ErrorRow malformedContents{1147, Root,
                             "ZArchiveXML::SetContents() Error  \n\t XML document is not well-formed. \n\t "
                             "(ZARCHIVEXML_SETCONTENTS_MALFORMEDXML)"};
  ErrorRow notWritable{1148, Cascade, "ZArchiveXML::Open() Error  \n\t (ZARCHIVEXML_OPEN_NOWRITEPERMISSION)"};
  ErrorRow containerNotFound{1149, Root,
                             "ZArchiveXML::ReadContainer() Error  \n\t Container element not found. \n\t "
                             "(ZARCHIVEXML_READCONTAINER_OBJECTNOTFOUND)"};
} archiveError;
