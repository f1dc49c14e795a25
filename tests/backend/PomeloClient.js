// A client that uses a third-party implementation of the back-end's protocol. It connects to the given port, logs in,
// searches for a match, and waits until one has been found.
const net = require("net");
const { Message, Package } = require("../../tools/build/node_modules/pomelo-protocol");

const socket = net.connect(Number(process.argv[2]), "127.0.0.1");
const send = (type, body) => socket.write(Package.encode(type, body));
const toBytes = (json) => Buffer.from(JSON.stringify(json));

let lastId = 0;
const answers = new Map();
const request = (route, body) =>
  new Promise((resolve) => {
    answers.set(++lastId, resolve);
    send(Package.TYPE_DATA, Message.encode(lastId, Message.TYPE_REQUEST, 0, route, toBytes(body)));
  });
let found;
const match = new Promise((resolve) => (found = resolve));

function take({ type, body }) {
  if (type === Package.TYPE_HANDSHAKE) {
    if (JSON.parse(body).code !== 200) throw new Error("refused: " + body);
    // JavaScript would also accept 30.0 as a number, but clients in other languages need an integer.
    if (!/"heartbeat":\d+[,}]/.test(body)) throw new Error("the heartbeat isn't an integer: " + body);
    send(Package.TYPE_HANDSHAKE_ACK);
    play();
  } else if (type === Package.TYPE_DATA) {
    const message = Message.decode(body);
    const json = JSON.parse(message.body);
    if (message.type === Message.TYPE_RESPONSE) answers.get(message.id)(json);
    else if (message.route === "metagame.matchmakingHandler.matchFound") found(json);
  }
}

async function play() {
  const steps = [
    await request("metagame.playerHandler.create", { name: "Zoë" }),
    await request("metagame.matchmakingHandler.findMatch", {}),
    await match,
  ];
  const codes = steps.map((step) => step.code).join();
  console.log(codes);
  process.exit(codes === "TEN-200,TEN-200,TEN-200" ? 0 : 1);
}

let received = Buffer.alloc(0);
socket.on("data", (bytes) => {
  received = Buffer.concat([received, bytes]);
  while (received.length >= 4 && received.length >= 4 + received.readUIntBE(1, 3)) {
    const size = 4 + received.readUIntBE(1, 3);
    take(Package.decode(received.subarray(0, size)));
    received = received.subarray(size);
  }
});
socket.on("close", () => process.exit(2));
send(Package.TYPE_HANDSHAKE, toBytes({ sys: { platform: "node", clientVersion: "1.0" }, user: {} }));
