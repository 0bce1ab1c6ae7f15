/*
 * Checks the verification of payments against a local backend that can be stopped and started in
 * the middle of a purchase. One test follows a purchase through the store controller while the
 * backend is away; the other sends receipts straight to the verifier and compares the outcomes.
 * Both need a running server and a login before anything can be verified.
 */
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Tests.Base.Network;
using static Oravine.Game.Economy.Store.Purchases.IAPVerifier;

namespace Oravine.Game.Tests.Economy;

public sealed class PurchaseVerificationTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void What_the_backend_cannot_look_at_yet_arrives_when_it_can()
    {
        _backend.StartServer();
        var game = _backend.StartGame();
        var (host, login) = (_backend.Host, game.Resolve<ILoginService>());
        host.Finish(login.RegisterDevice(LocalBackend.Device));
        host.Finish(login.LoginWithDevice(true, "1", 1));
        PlayerData.LoadData();
        PlayerData.IsInAppVerificationEnabled = true;
        StoreData.LoadData();
        game.Spawn(UIContainer.Template);
        var (store, isDelayed) = (game.Resolve<InAppController>(), false);
        store.InitializeStorePurchasing();
        // Stopped after the login and before the purchase, so that the payment succeeds but cannot
        // be verified.
        _backend.StopServer();

        // The fail action is also called when a paid purchase is merely delayed, which is how the
        // test notices the delay.
        store.BuyProduct(new("qiro.coins1") { onPurchaseFailAction = () => isDelayed = true });
        host.Run(0.5);
        host.Press("PLATFORM_BUY");
        RunUntil(() => isDelayed);
        Assert.Equal((0, false), (PlayerData.Coin, host.IsVisible("PurchaseOverlay")));

        // Nobody is asked to pay again for what is on its way.
        isDelayed = false;
        store.BuyProduct(new("qiro.coins1") { onPurchaseFailAction = () => isDelayed = true });
        // No time passes between the call and this check, so the second attempt must be turned
        // away at once and without the overlay.
        Assert.Equal((true, false), (isDelayed, host.IsVisible("PurchaseOverlay")));

        _backend.StartServer();
        // Nobody buys again: the return of the server alone has to bring the 1,000 coins of the
        // one payment.
        RunUntil(() => PlayerData.Coin == 1000);

        void RunUntil(Func<bool> condition) => host.Finish(Wait.Until(condition));
    }

    [Fact]
    public void The_backend_honours_each_payment_for_one_product_of_one_player()
    {
        _backend.StartServer();
        var game = _backend.StartGame();
        var login = game.Resolve<ILoginService>();
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        _backend.Host.Finish(login.LoginWithDevice(true, "1", 1));

        Outcome Verify(string product, string receipt) => _backend.Host.Finish(
            game.Resolve<IAPVerifier>().SendVerifyPurchaseAsync(new(new(product, "", "$1", 1, "USD"), "t", receipt)));
        // The receipt is JSON within a string within JSON within a string, hence the layers of
        // backslashes. It names the product box whatever is asked for, so verifying palace with it
        // must fail.
        string Receipt(string token) => $$"""{"Payload":"{\"json\":\"{\\\"productId\\\":\\\"box\\\",\\\"purchaseToken\\\":\\\"{{token}}\\\"}\"}"}""";

        Assert.Equal(Outcome.Success, Verify("box", Receipt("a")));
        // The same token for the same product succeeds again, so a repeated request does no harm
        // to an honest purchase.
        Assert.Equal(Outcome.Success, Verify("box", Receipt("a")));
        Assert.Equal(Outcome.InvalidPurchase, Verify("palace", Receipt("b")));
        // Each entry breaks at a different depth: no JSON at all, the wrong root, no Payload, no
        // inner json, a Payload of the wrong type and finally an empty token.
        foreach (var damaged in (string[])["", "no JSON", "[]", "{}", """{"Payload":"{}"}""", """{"Payload":{"json":1}}""", Receipt("")])
            Assert.Equal(Outcome.InputReceiptMarshalError, Verify("box", damaged));

        _backend.StopServer();
        // An absent backend gives Unknown, which differs from a rejection of the purchase.
        Assert.Equal(Outcome.Unknown, Verify("box", Receipt("c")));
    }
}
