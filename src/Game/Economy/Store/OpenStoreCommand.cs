using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store;

/// <summary>A store opens over something else.</summary>
public sealed class OpenStoreSignal : Signal;

/// <summary>A store that was opened over something else has closed.</summary>
public sealed class CloseStoreSignal : Signal;

/// <summary>What the store's pop-up is opened with.</summary>
public sealed class StoreScreenArguments(OpenStoreReason openStoreReason, Action onClosed) : ScreenArguments(onClosed)
{
    public OpenStoreReason OpenStoreReason { get; } = openStoreReason;
}

/// <summary>Opens the coin store over whatever stands.</summary>
public sealed class OpenStoreCommand(OpenStoreReason openStoreReason, Action? onClosed = null) : ICommand
{
    // The game has one of them; the newest counts.
    private static readonly string[] PopUps = ["DynamicStorePopUp", "NewStorePopUp", "StorePopUp"];

    /// <summary>Whether there is a store to open.</summary>
    public static bool IsPossible => PopUp != null;

    /// <summary>Whether the game points at its store. It stays quiet about it during the first levels.</summary>
    public static bool IsRecommended => PlayerData.Progress + 1 >= (QiroApplication.RootContext?.TryResolve<IConfigDefaultsService>()?.GetClientDefault("store_recommended_from_level", 0) ?? 0);

    internal static string? PopUp => ServiceLocator.Get<UIData>() is { } screens ? Array.Find(PopUps, screens.Has) : null;

    public void Execute()
    {
        if (openStoreReason == OpenStoreReason.CoinVisualizer)
            SignalBus.Get<StoreOpenedSignal>().Invoke();
        if (PopUp is not { } popUp || UIContainer.Instance is not { } root || root.IsStoreActive())
            return;
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        SignalBus.Get<OpenStoreSignal>().Invoke();
        root.ScreenManager.OpenScreen(popUp, new StoreScreenArguments(openStoreReason, () =>
        {
            SignalBus.Get<CloseStoreSignal>().Invoke();
            onClosed?.Invoke();
        }));
    }
}
