#include "platform/data/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Platform {

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return name ? name.get() : type.name();
}

}  // namespace Platform
