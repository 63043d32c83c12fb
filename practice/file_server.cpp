/*
 * Answers HTTP requests from within the world's frames, without a thread of its own. In the input
 * phase Run accepts new connections and lets Serve take each one as far as its bytes allow:
 * collect the request, build the answer once, send it, close. What is unfinished stays in its
 * Caller until the next frame. A connection carries one request, and an exception closes only the
 * connection it came from.
 */
#include "practice/file_server.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/http.h"
#include "engine/text.h"

namespace {

// 16 MiB, for head and body together.
constexpr size_t kLongestRequest = 16 << 20;
constexpr std::string_view kHeadEnd = "\r\n\r\n", kReplays = "/replays/";

// The bytes of a file below the folder; nullopt if it isn't there.
std::optional<std::string> ReadBelow(const std::string& folder, const std::string& path) {
  // Answer has unescaped the path before, so a step written with escapes is recognized here too.
  for (const std::string& step : Split(path, "/"))
    if (step == "..") return {};
  const std::string file = folder + "/" + path;
  if (!std::filesystem::is_regular_file(file)) return {};
  return ReadFile(file);
}

struct Part {
  size_t first, last;  // both included
};

// "bytes=5-", "bytes=5-9" or "bytes=-5"; nullopt when the file has no such bytes.
std::optional<Part> ReadRange(std::string_view range, size_t size) {
  const size_t dash = range.find('-');
  if (!range.starts_with("bytes=") || dash == std::string_view::npos) return {};
  const auto first = ReadNumber<size_t>(range.substr(6, dash - 6));
  const auto last = ReadNumber<size_t>(range.substr(dash + 1));
  if (!first && !last) return {};
  // For a file of 100 bytes, "bytes=5-" gives 5 to 99, "bytes=90-200" gives 90 to 99 and
  // "bytes=-5" gives 95 to 99.
  const Part part =
      first ? Part{*first, std::min(last.value_or(size - 1), size - 1)} : Part{size - std::min(*last, size), size - 1};
  // In an empty file size - 1 wraps around, so that case is refused before the part is used. A
  // start at or behind the end, such as "bytes=100-" of 100 bytes, is refused as well.
  if (size == 0 || part.first > part.last) return {};
  return part;
}

// The name must be in lower case and include the colon; the value keeps its own case.
std::string Header(std::string_view request, std::string_view name) {
  for (const std::string& line : Split(request, "\r\n"))
    if (LowerCase(line).starts_with(name)) return Trim(line.substr(name.size()));
  return "";
}

// Each line in `more` must bring its own line end, because the blank line that closes the head
// follows directly.
std::string Response(const char* status, std::string_view body, const std::string& more = "") {
  return std::string("HTTP/1.1 ") + status +
         "\r\nConnection: close\r\nAccept-Ranges: bytes\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
         more + "\r\n" + std::string(body);
}

}  // namespace

FileServer::FileServer(std::string folder, int port)
    : m_folder(folder.empty() ? ContentFolder() + "/../practice/files" : std::move(folder)), m_listener(port) {}

std::string FileServer::address() const { return "http://127.0.0.1:" + std::to_string(m_listener.port()) + "/"; }
void FileServer::SetFolder(std::string folder) { m_folder = std::move(folder); }
void FileServer::SetSilent(bool silent) { m_silent = silent; }
void FileServer::SetFault(Fault fault, std::string where) {
  m_fault = fault;
  m_faulty = std::move(where);
}

void FileServer::Run(Phase phase) {
  if (phase != Phase::Input) return;
  while (auto socket = m_listener.Accept()) m_callers.push_back({std::move(*socket)});
  // The connections stay in the list unread, and are served once the silence is lifted.
  if (m_silent) return;
  for (Caller& caller : m_callers)
    if (!Guard("file server", [&] { Serve(caller); })) caller.socket.Close();
  m_callers.remove_if([](Caller& caller) { return !caller.socket.IsOpen(); });
}

void FileServer::Serve(Caller& caller) {
  char buffer[4096];
  while (auto count = caller.socket.Read(buffer)) {
    if (*count == 0 || caller.asked.size() > kLongestRequest) return caller.socket.Close();
    caller.asked.append(buffer, *count);
  }
  if (!caller.answered) {
    const std::string_view asked = caller.asked, head = asked.substr(0, asked.find(kHeadEnd));
    // Without the blank line the head is the whole text, so the request is incomplete and waits
    // for more bytes.
    if (head.size() == asked.size()) return;
    const std::string_view body = asked.substr(head.size() + kHeadEnd.size());
    if (body.size() < ReadNumber<size_t>(Header(head, "content-length:")).value_or(0)) return;
    const bool is_faulty = head.substr(0, head.find("\r\n")).find(m_faulty) != head.npos;
    const Fault fault = is_faulty ? m_fault : Fault::None;
    // The request isn't marked as answered, so it gets its answer in a later frame if the fault is
    // taken back.
    if (fault == Fault::Silence) return;
    caller.is_endless = fault == Fault::Endless;
    if (fault == Fault::ErrorPage)
      caller.answer.Add(Response("200 OK", "<html>Sorry</html>"));
    else
      caller.answer.Add(caller.is_endless ? "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" : Answer(head, body));
    caller.answered = true;
  }
  if (!caller.answer.Send(caller.socket)) return;
  // The next megabyte is added only after the last one has gone out, so an endless answer doesn't
  // pile up in memory.
  if (caller.is_endless)
    caller.answer.Add(std::string(1 << 20, 'x'));
  else
    caller.socket.Close();
}

std::string FileServer::Answer(std::string_view asked, std::string_view body) {
  const List<std::string> line = Split(asked.substr(0, asked.find("\r\n")), " ");
  // Replays come before the check for GET, since the bucket receives the method and decides
  // itself. Without a "?" the last two parts of the target are the same text.
  if (line.size() == 3 && line[1].starts_with(kReplays)) {
    const List<std::string> target = Split(line[1].substr(kReplays.size()), "?");
    const auto answer = replays.Serve({line[0], target[0], target.back(), Header(asked, "authorization:"), body});
    return Response(answer.status, answer.body);
  }
  if (line.size() != 3 || line[0] != "GET") return Response("405 Method Not Allowed", "only GET is answered\n");
  const std::string path = UnescapeComponent(line[1].substr(0, line[1].find('?')));
  std::optional<std::string> file = ReadBelow(m_folder, path);
  if (!file) return Response("404 Not Found", "there is no " + path + "\n");
  // Replaced before the size is taken, so that lengths and ranges fit the text that is sent.
  if (path.ends_with("/RemoteInfo.json")) file = Replace(Replace(*file, "$FILES", address()), "$ACCOUNT", m_account);

  const std::string range = Header(asked, "range:"), size = std::to_string(file->size());
  if (range.empty()) return Response("200 OK", *file);
  const std::optional<Part> part = ReadRange(range, file->size());
  if (!part) return Response("416 Range Not Satisfiable", "", "Content-Range: bytes */" + size + "\r\n");
  // Both ends are included: 5 to 9 are 9 - 5 + 1 = 5 bytes.
  return Response(
      "206 Partial Content", std::string_view(*file).substr(part->first, part->last - part->first + 1),
      "Content-Range: bytes " + std::to_string(part->first) + "-" + std::to_string(part->last) + "/" + size + "\r\n");
}
