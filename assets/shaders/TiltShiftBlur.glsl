// The passes are in the order of the enum Pass in TiltShiftBlur.cpp.
#pragma include FullScreen
#pragma keywords _SMOOTHSTEP_ON
#ifdef FRAGMENT
uniform sampler2D _SourceTex;
uniform vec4 _Direction, _Ranges, _BlurOffsets;
uniform float _Offset;

// Returns the share of the blurred picture, from 0 in the sharp band to 1 far away from it.
float Blurred() {
    float away = abs(dot(point - 0.5, _Direction.xy) * 2.0 - _Offset);
    float share = clamp((away - _Ranges.x) * _Ranges.z, 0.0, 1.0);
#ifdef _SMOOTHSTEP_ON
    share = smoothstep(0.0, 1.0, share);
#endif
    return share;
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = mix(texture(_MainTex, point), vec4(1.0, 0.0, 0.0, 1.0), Blurred()); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec2 near = _BlurOffsets.xy * 1.3846, far = _BlurOffsets.xy * 3.2308;
    fragment = texture(_MainTex, point) * 0.2270 +
               (texture(_MainTex, point + near) + texture(_MainTex, point - near)) * 0.3162 +
               (texture(_MainTex, point + far) + texture(_MainTex, point - far)) * 0.0703;
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = mix(texture(_SourceTex, point), texture(_MainTex, point), Blurred()); }
#endif
