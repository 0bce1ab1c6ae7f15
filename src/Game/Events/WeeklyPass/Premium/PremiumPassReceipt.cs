using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>
/// The premium tier is given when the player has read the thanks for it, but the store regards the purchase as done
/// before. So the paid product is noted first, and given at the next start if the game ends in between.
/// </summary>
public sealed class PremiumPassReceipt(ISaveLoadData<QiroPassDataModel> data, Container services) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // A start that leads into a restored level comes to the lobby later.
        _subscriptions.On<AppLoadedSignal>(Redeem).On<QiroPassLobbyReturnSignal>(Redeem);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Note(string productId) => Keep(productId);

    public void Redeem()
    {
        if (data.Load().boughtPremiumProductId == null)
            return;
        Keep(null);
        services.Create<PremiumPassPurchaseCompletedCommand>().Execute();
    }

    private void Keep(string? productId)
    {
        var model = data.Load();
        model.boughtPremiumProductId = productId;
        data.Save(model);
    }
}
