#!/usr/bin/env python3
"""Makes the settings for friends' games of this machine's own, which lead to it by its name.

    settings_of_players.py HOST [CERTIFICATE] < local/settings.json > players.json

The certificate is told, in PEM, if no authority vouches for it.
"""
import json
import re
import sys

# Whoever had these could get into everybody's account.
SECRETS_OF_SERVERS = ("matchServerPassword", "linkedAccountsKey")


def main(host, certificate=None):
    settings = json.loads(re.sub(r"http://(127\.0\.0\.1|localhost|\[::1\]):\d+", "https://" + host, sys.stdin.read()))
    settings |= {"metagameUrl": f"tcp://{host}:3233", "metagameUseSsl": True,
                 "socialHost": host, "socialPort": 443, "socialUseSsl": True}
    if certificate:
        settings["serverCertificate"] = certificate
    for secret in SECRETS_OF_SERVERS:
        del settings[secret]
    settings.pop("ownSocialPort", None)  # which is the server's, and unknown to older checkouts
    print(json.dumps(settings, indent=4, ensure_ascii=False))


if __name__ == "__main__":
    main(*sys.argv[1:])
