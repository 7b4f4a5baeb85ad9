#pragma once

#include <atomic>
#include <cstdlib>
#include <functional>
#include <sstream>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

// A real HTTP server on this machine, for `DesktopHost` and for tests. It answers one connection after another.
class HttpServer {
public:
    struct Reply {
        std::string body = "";
        int status = 200;
        std::string headers = "";       // further header lines, each with its line end
        std::string trailers = "";      // header lines that follow the body, each with its line end
        bool silent = false;            // never answers; the connection stays open
    };

    // `answer` is called on the server's thread, with the beginning of the request: "GET /path".
    explicit HttpServer(std::function<Reply(const std::string&)> answer) : answer(std::move(answer)) {
        setenv("no_proxy", "*", 1);
        listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in here{};
        here.sin_family = AF_INET;
        here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof here;
        bind(listener, reinterpret_cast<sockaddr*>(&here), size);
        listen(listener, 8);
        getsockname(listener, reinterpret_cast<sockaddr*>(&here), &size);
        address = "127.0.0.1:" + std::to_string(ntohs(here.sin_port));
        thread = std::thread([this] { serve(); });
    }
    ~HttpServer() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
        for (int connection : held) close(connection);
    }
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;

    const std::string& getAddress() const { return address; }       // host and port, without a scheme
    int getRequestCount() const { return requests; }

private:
    void serve() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
            const std::string request = readHead(connection);
            const Reply reply = answer(request.substr(0, request.find(" HTTP")));
            ++requests;
            if (reply.silent) {
                held.push_back(connection);
                continue;
            }
            const std::string text = "HTTP/1.1 " + std::to_string(reply.status) + " Reply\r\nConnection: close\r\n"
                                   + reply.headers + writeBody(reply);
            for (size_t sent = 0; sent < text.size();) {
                const ssize_t count = send(connection, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
                if (count <= 0) break;
                sent += count;
            }
            close(connection);
        }
    }

    // Only a body that is sent in chunks can have trailers.
    static std::string writeBody(const Reply& reply) {
        std::ostringstream text;
        if (reply.trailers.empty()) text << "Content-Length: " << reply.body.size() << "\r\n\r\n" << reply.body;
        else text << "Transfer-Encoding: chunked\r\n\r\n" << std::hex << reply.body.size() << "\r\n" << reply.body << "\r\n0\r\n"
                  << reply.trailers << "\r\n";
        return text.str();
    }

    static std::string readHead(int connection) {
        std::string head;
        char piece[1024];
        while (head.find("\r\n\r\n") == std::string::npos) {
            const ssize_t count = read(connection, piece, sizeof piece);
            if (count <= 0) break;
            head.append(piece, count);
        }
        return head;
    }

    std::function<Reply(const std::string&)> answer;
    std::string address;
    std::atomic<int> requests = 0;
    int listener;
    std::vector<int> held;
    std::thread thread;
};
