using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.VanityIsland.Flow;

/// <summary>A way to the island or back. Pop-ups cover the change.</summary>
public abstract class VanityIslandTravelAction(int priority) : GameAction(priority)
{
    protected IPopupService Popups { get; private set; } = null!;

    protected IActionSequencerService Sequencer { get; private set; } = null!;

    [Inject]
    public void Construct(IPopupService popupService, IActionSequencerService actionSequencerService) =>
        (Popups, Sequencer) = (popupService, actionSequencerService);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Travel().Forget(VanityIslandLiveOp.LogTag);
    }

    /// <summary>Completes the action when the player has arrived.</summary>
    protected abstract Task Travel();
}

/// <summary>Takes the player to the island, where the lobby's queue waits. The store opens over it.</summary>
public sealed class VanityIslandEnterVanityAction(
    string source, IAsset islandAsset, IAsset transitionAsset, VanityIslandViewData viewData, CancellationToken cancellationToken, int priority)
    : VanityIslandTravelAction(priority)
{
    /// <summary>Whether the player is on the island; until the action is over, it isn't known.</summary>
    public bool HasEntered { get; private set; }

    protected override async Task Travel()
    {
        if (await Popups.ShowAsync(transitionAsset, viewData, cancellationToken) is not { } transition)
        {
            Complete();
            return;
        }

        VanityIslandVisit.Begin();
        if (await Popups.ShowAsync(islandAsset, viewData, cancellationToken) is { IsClosed: false })
        {
            HasEntered = true;
            SignalBus.Get<VanityIslandOpenShopSignal>().Invoke(new(source));
            Sequencer.ChangeSequenceKind(SequenceKind.Vanity);
        }
        else
        {
            VanityIslandVisit.End();
        }

        VanityIslandVisit.CloseThen(transition, Complete);
    }
}

/// <summary>Brings the player back to the lobby.</summary>
public sealed class VanityIslandExitVanityAction(IAsset transitionAsset, VanityIslandViewData viewData, CancellationToken cancellationToken, int priority)
    : VanityIslandTravelAction(priority)
{
    protected override async Task Travel()
    {
        var transition = await Popups.ShowAsync(transitionAsset, viewData, cancellationToken);
        SignalBus.Get<VanityIslandCloseVanitySignal>().Invoke();
        VanityIslandVisit.End();
        Sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        VanityIslandVisit.CloseThen(transition, Complete);
    }
}

/// <summary>Shows one of the season's pop-ups, and lets the next in the queue wait until it is closed.</summary>
public sealed class VanityIslandShowPopupAction(IAsset asset, VanityIslandViewData viewData, CancellationToken cancellationToken, int priority)
    : GameAction(priority), IBadgeAndPopupActionHandler
{
    private IPopupService _popupService = null!;

    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName => VanityIslandVisit.EventName;

    public bool HasNewVisualUpdate() => true;

    [Inject]
    public void Construct(IPopupService popupService) => _popupService = popupService;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget(VanityIslandLiveOp.LogTag);
    }

    private async Task Show()
    {
        if (await _popupService.ShowAsync(asset, viewData, cancellationToken) is { IsClosed: false } view)
            view.OnClosed += Complete;
        else
            Complete();
    }
}

/// <summary>Lets the badge collect the tokens of the levels won since the last lobby.</summary>
public sealed class VanityIslandClaimLevelWinTokensAction(int priority, int queue) : GameAction(priority), IBadgeAndPopupActionHandler
{
    public int Queue { get; } = queue;

    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => VanityIslandVisit.EventName;

    public override bool ShouldBlockFlow => false;

    public bool HasNewVisualUpdate() => Queue > 0;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (Queue != 0)
            SignalBus.Get<VanityIslandStartTokensCollectionSignal>().Invoke(Queue);
        Complete();
    }
}

/// <summary>What the ways to the island and back share.</summary>
internal static class VanityIslandVisit
{
    public const string EventName = "VanityIsland";

    public static void Begin() => SetOnIsland(true);

    public static void End() => SetOnIsland(false);

    public static void CloseThen(IPopupView? transition, Action then)
    {
        if (transition is not { IsClosed: false })
        {
            then();
            return;
        }

        transition.OnClosed += then;
        transition.Close();
    }

    private static void SetOnIsland(bool isThere)
    {
        SignalBus.Get<EnableUIMultiTouchSignal>().Invoke(isThere);
        SignalBus.Get<ToggleGeneralCanvasesVisibilitySignal>().Invoke(!isThere);
        UnusedAssets.Release().Forget(VanityIslandLiveOp.LogTag);
    }
}
