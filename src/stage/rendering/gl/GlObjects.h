#pragma once

#include <epoxy/gl.h>

#include <map>
#include <memory>
#include <vector>

#include "stage/rendering/GpuObject.h"
#include "stage/rendering/Mesh.h"
#include "stage/rendering/Shader.h"
#include "stage/rendering/ShaderValues.h"
#include "stage/rendering/Texture.h"

namespace Platform {

// Names that OpenGL may forget. Owners end anywhere, even after the context; it is emptied while a frame is drawn.
struct GlGraveyard {
    std::vector<GLuint> textures, buffers, vertexArrays, framebuffers, renderbuffers, programs;
    void Empty();
};

class GlTexture final : public GpuObject {
public:
    GlTexture(const Texture& texture, std::shared_ptr<GlGraveyard> graveyard);
    ~GlTexture() override;

    void Update(const Texture& texture);

    GLuint name = 0;
    GLuint framebuffer = 0;  // of a render texture: what is drawn into

    // Brings what was drawn with several samples a pixel into the texture. Changes which framebuffers are bound.
    void Resolve(const Texture& texture);
    bool isDrawn = false;  // since then

private:
    void AttachSamples(const RenderTexture& target);

    std::shared_ptr<GlGraveyard> graveyard;
    GLuint resolved = 0, sampled = 0;  // the texture's own framebuffer, and the buffer of its samples
    void Upload(const Texture& texture, size_t level, const Texture::Area& area);

    GLuint depthBuffer = 0;
    bool filled = false;
};

class GlMesh final : public GpuObject {
public:
    explicit GlMesh(std::shared_ptr<GlGraveyard> graveyard);
    ~GlMesh() override;

    // Binds it, after bringing over what has changed.
    void Bind(const Mesh& mesh);

private:
    std::shared_ptr<GlGraveyard> graveyard;
    GLuint vertexArray = 0, vertices = 0, indices = 0, skin = 0;
    uint32_t version = 0;
};

// One pass of a shader with one choice of keywords.
struct GlProgram {
    struct Uniform {
        ShaderProperty property;
        GLint location;
        GLenum type;
        GLint size;    // of an array
        int unit = 0;  // of a texture
        ShaderValue latest{};
    };
    GLuint name = 0;
    std::vector<Uniform> uniforms;
    GLint objectToWorld = -1;
    GLint bones = -1;
};

class GlShader final : public GpuObject {
public:
    explicit GlShader(std::shared_ptr<GlGraveyard> graveyard) : graveyard(std::move(graveyard)) {}
    ~GlShader() override;

    // None when it does not compile, which is logged once.
    GlProgram* Get(const Shader& shader, size_t pass, uint32_t keywords, bool skinned);

private:
    std::shared_ptr<GlGraveyard> graveyard;
    std::map<std::tuple<size_t, uint32_t, bool>, std::unique_ptr<GlProgram>> programs;
};

}  // namespace Platform
