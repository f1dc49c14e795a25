// Copies a texture to the whole render target.
#pragma include FullScreen
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = texture(_MainTex, point); }
#endif
