# Precompiled headers lie outside of the checkout, named by all that they are made from. So every checkout of this machine compiles with
# the very same file, and ccache gives each what another has compiled.
if(DEFINED ENV{XDG_CACHE_HOME})
  set(PRECOMPILED_FOLDER $ENV{XDG_CACHE_HOME}/lindenhall/precompiled)
else()
  set(PRECOMPILED_FOLDER $ENV{HOME}/.cache/lindenhall/precompiled)
endif()

# compile_header(<result> [TESTS] [OPTIONS <beside those of all files>...])
function(compile_header result)
  cmake_parse_arguments(HEADER "TESTS" "" "OPTIONS" ${ARGN})
  file(READ ${CMAKE_SOURCE_DIR}/src/Precompiled.h text)
  string(REPLACE "#pragma once" "" text "${text}")
  if(HEADER_TESTS)
    string(APPEND text "#define GTEST_HAS_PTHREAD 1\n#include <gtest/gtest.h>\n")
  endif()
  string(TOUPPER ${CMAKE_BUILD_TYPE} type)
  get_directory_property(common COMPILE_OPTIONS)
  set(options -std=c++${CMAKE_CXX_STANDARD} ${CMAKE_CXX_FLAGS_${type}} ${common} ${HEADER_OPTIONS})
  execute_process(COMMAND dpkg-query -W "clang-19" "libstdc++-*-dev" libc6-dev libgtest-dev OUTPUT_VARIABLE versions ERROR_QUIET)
  string(MD5 name "${text} ${options} ${CMAKE_CXX_COMPILER} ${versions}")

  set(header ${PRECOMPILED_FOLDER}/${name}.h)
  file(LOCK ${header}.lock GUARD FUNCTION)
  if(NOT EXISTS ${header}.pch)
    file(WRITE ${header} "${text}")
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} ${options} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -x c++-header ${header}
      -o ${header}.pch COMMAND_ERROR_IS_FATAL ANY)
  endif()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/Precompiled.h ${header}.pch)
  set(${result} ${header}.pch PARENT_SCOPE)
endfunction()

# precompile(<target> [TESTS] [OPTIONS <further compile options>...]): every file of the target starts with src/Precompiled.h, our basic
# values and, for tests, GoogleTest. A file whose property OWN_OPTIONS is set gets those options and reads the headers plainly.
function(precompile name)
  cmake_parse_arguments(HEADER "TESTS" "" "OPTIONS" ${ARGN})
  compile_header(compiled ${ARGN})
  target_compile_options(${name} PRIVATE ${HEADER_OPTIONS})
  get_target_property(sources ${name} SOURCES)
  foreach(source ${sources})
    get_source_file_property(options ${source} OWN_OPTIONS)
    if(NOT options)
      set(options -Xclang -include-pch -Xclang ${compiled})
    endif()
    set_source_files_properties(${source} PROPERTIES COMPILE_OPTIONS
      "${options};-include;${CMAKE_SOURCE_DIR}/src/libs/utilities/Action.h;-include;${CMAKE_SOURCE_DIR}/src/libs/utilities/Values.h")
  endforeach()
endfunction()
