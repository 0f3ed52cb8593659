#pragma once

#include "core/platform/QTMSdkParameter.h"
#include "engine/render/Picture.h"
#include "engine/scene/Component.h"
#include "ui/platform/IQTMHelper.h"

#include <map>

// The helpers for the web publisher's programs, which no build has. They fix what the facade may call, but know no user and sell nothing.

namespace game {

/// For the publisher's client on the PC.
class QTMPlayerHelper : public IQTMHelper {
public:
    struct IapProduct {
        Text transactionID;
        float time = 0;
    };
    struct QTMIapAuthData {
        int32_t result_code = 0;
        Text data, token, error;
    };

    bool H() const override { return _sdkParameter.H; }
    void Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) override;
    void BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) override;

    Routine QTMAuth(Action<const QTMIapAuthData*> callback);
    bool IsInitialized() const { return true; }
    bool IsRefreshToken() const { return false; }
    void CheckRefreshToken() {}
    Text QtmViewerId() const { return ""; }
    Text QtmViewerIdSignature() const { return ""; }

    /// Downloads the ids, one a line; none if that fails.
    Routine LoadProductIds(Action<const Array<Text>&> callback);
    const Array<Text>& ProductIds() const { return _productIds; }
    Routine SetProductIcon(Text productId, Text uri);

    /// For a helper that really sells: true when a payment waits to be granted, which `SendResult` does.
    virtual bool HaveProductProcess() const { return !_products.empty(); }
    virtual void SendResult(const PurchaseReply& callBackRecv) {}
    void FailurePurchase(const Text& productId, const Text& failureReason);
    void IAPResultRecv(const Ref<M2C_IAPResult>& recv, const PurchaseReply& callBackRecv);
    void ConfirmPurchase(const M2C_IAPResult& recv);

private:
    QTMSdkParameter _sdkParameter;
    Handle<Component> _mono;
    bool _inited = false;
    std::map<Text, IapProduct> _products;  // products that are being paid
    Array<Text> _productIds = Empty;
    RoutineHandle _buyProductRun;
    bool _waitProductBack = false;
    std::map<Text, Picture> _productIcons;

    Routine BuyProductRoutine();
};

struct QTMGetData {
    Text id, userType;
};

/// For the publisher's store on Android.
class QTMAndroidHelper final : public IQTMHelper {
public:
    struct QTMAuthData {
        int32_t result_code = 0;
        Text account, token;
    };

    bool H() const override { return _sdkParameter.H; }
    void Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) override;
    void BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) override;

    const QTMSdkParameter& Options() const { return _sdkParameter; }
    Routine QTMAuth(Action<const QTMAuthData*> callback);
    Routine QTMGet(Action<const QTMGetData*> callback);

private:
    QTMSdkParameter _sdkParameter;
    Handle<Component> _mono;
    bool _inited = false, _sdkSuccess = false;
    RoutineHandle _buyProductRun;

    Routine BuyProductRoutine();
};

/// Does nothing. Layouts made for the PC client may name it.
class ChangePlayerWindowTitle final : public Component {
    COMPONENT(ChangePlayerWindowTitle)
};

}  // namespace game
