// The passes are in the order of the enum Pass in OuterGlow.cpp.
#pragma include FullScreen
#pragma include Halving
#ifdef FRAGMENT
uniform sampler2D _SourceTex;
uniform float _GlowIntensity;
uniform vec4 _GlowColor;
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = vec4(Shrunk().a); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = Shrunk(); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = Grown(); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec4 source = texture(_SourceTex, point);
    float glow = min(Grown().a * _GlowIntensity, 1.0) * _GlowColor.a * (1.0 - source.a);
    fragment = vec4(source.rgb + _GlowColor.rgb * glow, source.a + glow);
}
#endif
