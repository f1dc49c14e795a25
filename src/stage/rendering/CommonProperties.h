#pragma once

#include "stage/rendering/ShaderProperty.h"

// The names of the shader values that most shaders use.
namespace Platform::Properties {

inline const ShaderProperty Color{"_Color"};
inline const ShaderProperty MainTexture{"_MainTex"};
inline const ShaderProperty ObjectToWorld{"_ObjectToWorld"};
inline const ShaderProperty ViewProjection{"_ViewProjection"};
inline const ShaderProperty CameraPosition{"_CameraPosition"};
// A vector of the time in seconds, multiplied by 1/20, 1, 2 and 3. The time begins again at 0 every four hours.
inline const ShaderProperty Time{"_Time"};

}  // namespace Platform::Properties
