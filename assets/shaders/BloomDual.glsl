// The passes are in the order of the enum Pass in BloomDual.cpp.
#pragma include FullScreen
#pragma include Halving
#pragma include Bloom
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec4 color = Shrunk();
    fragment = Shining(color, Brightness(color));
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec4 color = Shrunk();
    fragment = Shining(color, color.a);
}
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
void main() { fragment = Bloom(point, Grown()); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = vec4(Grown().rgb * _BloomIntensity, 1.0); }
#endif
