#pragma once

#include "stage/rendering/ShaderProperty.h"

// The values that most shaders know.
namespace Platform::Properties {

inline const ShaderProperty Color{"_Color"};
inline const ShaderProperty MainTexture{"_MainTex"};
inline const ShaderProperty ObjectToWorld{"_ObjectToWorld"};
inline const ShaderProperty ViewProjection{"_ViewProjection"};
inline const ShaderProperty CameraPosition{"_CameraPosition"};
inline const ShaderProperty Time{"_Time"};  // seconds: a twentieth, once, twice, three times

}  // namespace Platform::Properties
