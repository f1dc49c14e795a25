#pragma once

#include "platform/data/Fields.h"
#include "stage/Stage.h"
#include "stage/ui/templates/FieldReader.h"

// An effect on a camera's whole picture with a shader of its own, which a template may replace.
class CameraEffect : public Platform::ImageEffect {
public:
    using Picture = std::shared_ptr<Platform::RenderTexture>;

    FIELDS(shader)

protected:
    explicit CameraEffect(std::string shader) : shader(std::move(shader)) {}

    // Made when it is first needed.
    Platform::Material& Material();
    Picture Temporary(int width, int height);
    void Draw(std::shared_ptr<const Platform::Texture> source, const Platform::RenderTexture* destination, int pass);
    // Into a picture for a short use.
    Picture Draw(const Picture& source, int width, int height, int pass);
    void Copy(const Picture& source, const Platform::RenderTexture* destination);

private:
    std::string shader;
    std::shared_ptr<Platform::Material> material;
};
