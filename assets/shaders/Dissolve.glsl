// Cross-fades between two pictures.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
uniform sampler2D _LastTex;
uniform float _Last;
void main() { fragment = mix(texture(_MainTex, point), texture(_LastTex, point), _Last); }
#endif
