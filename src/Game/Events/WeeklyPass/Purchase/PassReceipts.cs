using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>
/// Keeps what was paid for until it is given. The store regards a purchase as done before the player has read the thanks,
/// with which the premium tier comes, and a payment may take longer than the week: it then counts for the next.
/// </summary>
public sealed class PassReceipts(
    ISaveLoadData<QiroPassDataModel> data, PremiumPassRepository repository, Lazy<QiroPassController> pass, Container services) : IListener
{
    private bool _isLoaded;

    private List<string> Paid => data.Load().paidProductIds;

    // A start that leads into a restored level comes to the lobby later.
    public void Listen(Subscriptions signals) => signals.On<AppLoadedSignal>(OnLobby).On<QiroPassLobbyReturnSignal>(OnLobby);

    public void Note(string productId)
    {
        Paid.Add(productId);
        data.Save(data.Load());
    }

    /// <summary>Gives what was paid for, if a week runs that can take it. What that week has already waits for the next.</summary>
    public void Redeem()
    {
        while (pass.Value.CanBeActivated && Paid.Find(IsLacking) is { } productId)
        {
            Paid.Remove(productId);
            data.Save(data.Load());
            if (repository.HasProductId(productId))
                services.Create<PremiumPassPurchaseCompletedCommand>().Execute();
            else
                pass.Value.ActivatePremiumWithInApp();
        }
    }

    /// <summary>For a purchase that the store delivers unasked, perhaps before the game stands.</summary>
    public void Restore(string productId)
    {
        Note(productId);
        if (_isLoaded)
            Redeem();
    }

    private bool IsLacking(string productId) =>
        repository.HasProductId(productId) ? !repository.IsPremiumPassPurchased() : !repository.IsQiroPassPurchased();

    private void OnLobby()
    {
        _isLoaded = true;
        Redeem();
    }
}
