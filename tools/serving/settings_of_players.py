#!/usr/bin/env python3
"""Turns this machine's settings into those for friends' games, which reach it by its name.

    settings_of_players.py HOST [CERTIFICATE] < local/settings.json > players.json

Pass the certificate, in PEM format, if no authority has signed it.
"""
import json
import re
import sys

# With these, players could get into everybody's account.
SECRETS_OF_SERVERS = ("matchServerPassword", "linkedAccountsKey")


def main(host, certificate=None):
    text = sys.stdin.read().lstrip("\ufeff")  # some Windows editors write this mark
    settings = json.loads(re.sub(r"http://(127\.0\.0\.1|localhost|\[::1\]):\d+", "https://" + host, text))
    settings |= {"metagameUrl": f"tcp://{host}:3233", "metagameUseSsl": True,
                 "socialHost": host, "socialPort": 443, "socialUseSsl": True}
    if certificate:
        settings["serverCertificate"] = certificate
    for secret in SECRETS_OF_SERVERS:
        del settings[secret]
    settings.pop("ownSocialPort", None)  # only for the server, and unknown to older checkouts
    print(json.dumps(settings, indent=4, ensure_ascii=False))


if __name__ == "__main__":
    main(*sys.argv[1:])
