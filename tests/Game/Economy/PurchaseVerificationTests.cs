using Oravine.Game.Base.Network.Login;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Tests.Base.Network;
using Xunit;
using static Oravine.Game.Economy.Store.Purchases.IAPVerifier;

namespace Oravine.Game.Tests.Economy;

public sealed class PurchaseVerificationTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public void Dispose() => _backend.Dispose();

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
        string Receipt(string token) => $$"""{"Payload":"{\"json\":\"{\\\"productId\\\":\\\"box\\\",\\\"purchaseToken\\\":\\\"{{token}}\\\"}\"}"}""";

        Assert.Equal(Outcome.Success, Verify("box", Receipt("a")));
        Assert.Equal(Outcome.Success, Verify("box", Receipt("a")));
        Assert.Equal(Outcome.InvalidPurchase, Verify("palace", Receipt("b")));
        foreach (var damaged in (string[])["", "no JSON", "[]", "{}", """{"Payload":"{}"}""", """{"Payload":{"json":1}}""", Receipt("")])
            Assert.Equal(Outcome.InputReceiptMarshalError, Verify("box", damaged));

        _backend.StopServer();
        Assert.Equal(Outcome.Unknown, Verify("box", Receipt("c")));
    }
}
