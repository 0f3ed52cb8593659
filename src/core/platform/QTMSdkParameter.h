#pragma once

#include "core/Prelude.h"

namespace game {

/// What the publisher's platforms need to know of this build.
struct QTMSdkParameter {
    bool H = false;         // the adult edition
    Text ShopIconUrl = "";  // a format that takes a product's icon
    Text AppId = "", ConsumerKey = "", ConsumerSecret = "", GameName = "", OauthSignaturePublicKey = "";
    bool DevelopmentMode = false;
    Text QtmAuthUrl = "", QtmIapUrl = "", QtmIapAuthUrl = "", QtmIapProductIdPath = "";
    // The pages for purchases. They come with the connection list.
    Array<Text> NormalBuyURLs, HBuyURLs, QPLBuyURLs;

    bool IsSandbox() const { return DevelopmentMode; }
    Text GetShopIconUrl(const Text& productIcon) const;
    /// Takes over everything but the pages for purchases.
    void Set(const QTMSdkParameter& other);
    void SetBuyUrl(Array<Text> normalBuyURLs, Array<Text> hBuyURLs, Array<Text> qplBuyURLs);
    RECORD(QTMSdkParameter)
};

}  // namespace game
