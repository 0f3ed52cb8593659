# Every file starts with the usual standard headers and our basic values.
set(BASIC_HEADERS ${CMAKE_SOURCE_DIR}/src/Precompiled.h ${CMAKE_SOURCE_DIR}/src/libs/utilities/Action.h
  ${CMAKE_SOURCE_DIR}/src/libs/utilities/Values.h)

# precompile(<target> [ABOVE_CORE] [TESTS] [OPTIONS <compile option>...]): compiles the target with these options and these headers;
# ABOVE_CORE adds what nearly all that lies above core/ needs, TESTS adds GoogleTest. Targets that ask for the same share them.
function(precompile name)
  cmake_parse_arguments(HEADER "ABOVE_CORE;TESTS" "" "OPTIONS" ${ARGN})
  string(MAKE_C_IDENTIFIER "headers ${ARGN}" headers)
  if(NOT TARGET ${headers})
    set(source ${CMAKE_BINARY_DIR}/precompiled/${headers}.cpp)
    file(CONFIGURE OUTPUT ${source} CONTENT "")
    add_library(${headers} OBJECT ${source})
    target_compile_options(${headers} PRIVATE ${HEADER_OPTIONS})
    target_include_directories(${headers} PRIVATE ${CMAKE_SOURCE_DIR}/src)
    target_precompile_headers(${headers} PRIVATE ${BASIC_HEADERS})
    if(HEADER_ABOVE_CORE)
      target_precompile_headers(${headers} PRIVATE ${CMAKE_SOURCE_DIR}/src/core/Precompiled.h)
    endif()
    if(HEADER_TESTS)
      target_link_libraries(${headers} PRIVATE GTest::gtest)
      target_precompile_headers(${headers} PRIVATE ${CMAKE_SOURCE_DIR}/tests/PrintTexts.h)
    endif()
  endif()
  target_compile_options(${name} PRIVATE ${HEADER_OPTIONS})
  target_precompile_headers(${name} REUSE_FROM ${headers})
  if(HEADER_TESTS)
    target_link_libraries(${name} PRIVATE GTest::gtest)
  endif()
endfunction()

# compile_alone(<source> <compile option>...): a file with options of its own, which fit no precompiled header.
function(compile_alone source)
  set(headers ${BASIC_HEADERS})
  list(TRANSFORM headers PREPEND -include)
  set_source_files_properties(${source} PROPERTIES SKIP_PRECOMPILE_HEADERS ON COMPILE_OPTIONS "${ARGN};${headers}")
endfunction()
