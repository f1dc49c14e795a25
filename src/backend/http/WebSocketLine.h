#pragma once

#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http/string_body.hpp>

#include "backend/connector/Door.h"
#include "backend/http/WebSocket.h"

namespace Backend {

// Makes a WebSocket of a connection on which somebody has asked for it. It is handed over once it stands.
void OpenWebSocket(boost::beast::tcp_stream stream, Door::Stranger stranger,
                   boost::beast::http::request<boost::beast::http::string_body> request,
                   std::function<void(const std::shared_ptr<WebSocket>&)> greet);

}  // namespace Backend
