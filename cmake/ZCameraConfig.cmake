# Found by find_package(ZCamera): the target ZCamera::client is the way to the server Tarn.
include(CMakeFindDependencyMacro)
find_dependency(Threads)
find_dependency(ZLIB)
include(${CMAKE_CURRENT_LIST_DIR}/ZCameraTargets.cmake)
