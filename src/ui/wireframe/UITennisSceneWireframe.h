#pragma once

#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

// Manages the top level of all views in the game's client. Also shows a popup when a connection is lost.
class UITennisSceneWireframe final : public Marrowvale::UI::SceneWireframe {
public:
    using SceneWireframe::SceneWireframe;

    UIConnectionUIHandler connectionHandler{factory, Window()};

    // Reports that the requester's work is done, and discards its connection error, because finished work needs no
    // retry.
    void DismissLoading(const std::string& requester, std::function<void()> completion = {}) override {
        connectionHandler.CancelConnectionError(requester);
        SceneWireframe::DismissLoading(requester, std::move(completion));
    }
    void Destroy() override {
        connectionHandler.DismissConnectionErrorPopUp();
        SceneWireframe::Destroy();
    }
};
