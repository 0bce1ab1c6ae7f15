using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>A feature that grants one type of the gifts with which the backend compensates players.</summary>
public interface IMassCompGiftHandler
{
    /// <summary>The feature can grant now, and asks for its gifts.</summary>
    event Action<IMassCompGiftHandler>? TriggerHandleGifts;

    string Type { get; }

    IMassCompGiftHandler SetSource(string source);

    void HandleGifts(IReadOnlyList<ReceivedGiftData> gifts);
}

/// <summary>Hands compensation gifts to the handlers of their types.</summary>
public sealed class MassCompController(IMassCompGiftHandler[] handlers, IGiftsService giftsService, ILogger logger) : IListener
{
    public const string MassCompSource = "mass_comp";

    private List<ReceivedGiftData> Gifts => giftsService.TryGetReceivedGiftsBySource(MassCompSource, out var gifts) ? gifts : [];

    public void Listen(Subscriptions signals)
    {
        signals.On<PendingGiftsReceivedSignal>(CheckReceivedGifts).On<ReturnToLobbySignal>(CheckReceivedGifts);
        foreach (var handler in handlers)
            signals.On<IMassCompGiftHandler>(add => handler.TriggerHandleGifts += add, remove => handler.TriggerHandleGifts -= remove, OnHandleGiftTriggered);
    }

    private void CheckReceivedGifts()
    {
        foreach (var type in Gifts.Select(received => received.Gift.Type).Distinct().ToList())
        {
            if (Array.Find(handlers, each => each.Type == type) is { } handler)
                OnHandleGiftTriggered(handler);
            else
                logger.Error($"[{GetType().FullName}] No Mass comp handler found for gift type {type}", "MassComp");
        }
    }

    private void OnHandleGiftTriggered(IMassCompGiftHandler handler)
    {
        if (Gifts.FindAll(received => received.Gift.Type == handler.Type) is { Count: > 0 } gifts)
            handler.SetSource(MassCompSource).HandleGifts(gifts);
    }
}

[RootInstaller]
public sealed class MassCompInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<MassCompController>().AsInterfaces();
}
