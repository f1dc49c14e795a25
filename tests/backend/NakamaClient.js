// Lets two members of a guild chat with each other through a third-party client library:
//
//     node NakamaClient.js PORT SERVER_KEY GUILD_ID ANNS_CUSTOM_ID BOBS_CUSTOM_ID
//
// Exits with 0 if both have read the other's message.
const assert = require('assert');
const {createRequire} = require('module');
const packages = createRequire(`${__dirname}/../../tools/build/package.json`);
globalThis.WebSocket = packages('ws');
const {Client} = packages('@heroiclabs/nakama-js');

const [port, serverKey, guildId, ...customIds] = process.argv.slice(2);
const GroupChat = 3;
const Patience = 60000;  // in milliseconds

async function enter(customId) {
    const client = new Client(serverKey, '127.0.0.1', port, false, Patience);
    const session = await client.authenticateCustom(customId, true);
    const account = await client.getAccount(session);
    assert.strictEqual(account.user.id, session.user_id);
    const socket = client.createSocket();
    const lines = [], waiting = [];
    socket.onchannelmessage = (message) => waiting.length ? waiting.shift()(message) : lines.push(message);
    await socket.connect(session, false);
    const channel = await socket.joinChat(guildId, GroupChat, true, false);
    const read = () => lines.length ? Promise.resolve(lines.shift()) : new Promise((resolve) => waiting.push(resolve));
    return {client, session, socket, channel, read};
}

async function main() {
    const ann = await enter(customIds[0]);
    const bob = await enter(customIds[1]);
    assert.deepStrictEqual((ann.channel.presences || []).length, 0);
    assert.deepStrictEqual(bob.channel.presences.map((other) => other.username), [ann.session.username]);

    const sent = [{text: 'Hello, Bob'}, {text: 'Grüße "aus" dem \u{1F3BE}-Klub'}];
    const acknowledgement = await ann.socket.writeChatMessage(ann.channel.id, sent[0]);
    await bob.socket.writeChatMessage(bob.channel.id, sent[1]);
    for (const reader of [ann, bob]) {
        for (const [i, writer] of [ann, bob].entries()) {
            const line = await reader.read();
            assert.deepStrictEqual(line.content, sent[i]);
            assert.strictEqual(line.sender_id, writer.session.user_id);
            if (i === 0) assert.strictEqual(line.message_id, acknowledgement.message_id);
        }
    }
    const history = await bob.client.listChannelMessages(bob.session, bob.channel.id, 2, false);
    assert.deepStrictEqual(history.messages.map((line) => line.content), [sent[1], sent[0]], 'newest message first');
    const older = await bob.client.listChannelMessages(bob.session, bob.channel.id, 2, false, history.next_cursor);
    assert.notStrictEqual(older.messages.length, 0, 'there must be messages about both players joining the guild');

    await assert.rejects(ann.socket.joinChat('another-guild', GroupChat, true, false), {code: 3});
    const words = await ann.client.rpc(ann.session, 'get_words_black_list', {});
    assert.strictEqual(words.payload.status_code, 1);
    const renewed = await ann.client.sessionRefresh(ann.session);
    assert.strictEqual((await ann.client.getAccount(renewed)).user.username, ann.session.username);
    for (const player of [ann, bob]) player.socket.disconnect(false);
}

main().then(() => process.exit(0), (error) => {
    console.error(error.status ? `HTTP ${error.status} ${error.url}` : error);
    process.exit(1);
});
