using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Economy.Rewards.Collectibles;

// Where flights begin and end.
public sealed partial class CollectibleAnimationManager
{
    // Near the middle of the display, and apart, so that gifts of several kinds don't hide each other.
    private static readonly Anchor CoinAnchor = new(new(0, 60, 0), 128);
    private static readonly Anchor HeartAnchor = new(new(-280, 60, 0), 190);
    private static readonly Anchor BoosterAnchor = new(new(280, 60, 0), 190);
    private static readonly Anchor CurrencyAnchor = new(new(0, 60, 0), 190);

    private static CurrencyVisualizerContainer? Panel => UIContainer.Instance?.CurrencyVisualizerContainer;

    private static bool IsInLevel => QiroApplication.RootContainer.Resolve<IGameStateManager>().IsInLevel;

    public void CalculatePositionsAndWorldCorners()
    {
        foreach (var flight in _willSpawnCollectibles.Where(flight => !flight.positionsInitialized))
        {
            var (anchor, end) = flight.giftData.giftType switch
            {
                GiftType.Coin => (CoinAnchor, GetCoinPosition()),
                GiftType.LimitlessLife => (HeartAnchor, Panel?.GetHeartPosition() ?? default),
                GiftType.Life => (HeartAnchor, GetPlayButtonPosition()),
                GiftType.Booster => (BoosterAnchor, GetBoosterEndAnimationPosition((BoosterType)flight.giftData.type)),
                GiftType.DynamicCurrency => (CurrencyAnchor, GetCurrencyPosition(flight)),
                _ => (BoosterAnchor, GetPlayButtonPosition()),
            };
            (flight.screenPositionStart, flight.targetWorldSize, flight.screenPositionEnd) = (anchor.Position, new(anchor.Width), end);
        }
    }

    /// <summary>What is scheduled now starts where it was earned, not at its anchor.</summary>
    public void StartScheduledAt(Vector3 place)
    {
        CalculatePositionsAndWorldCorners();
        foreach (var flight in _willSpawnCollectibles)
            (flight.screenPositionStart, flight.positionsInitialized) = (place, true);
    }

    /// <summary>Below the display's middle while the lobby doesn't stand.</summary>
    public Vector3 GetPlayButtonPosition() => LobbyScreen.Current?.GetPlayButtonRectTransform().WorldCorners.Center ?? new(0, -Display.Height / 3, 0);

    public Vector3 GetBoosterEndAnimationPosition(BoosterType boosterType) =>
        IsInLevel && QiroApplication.RootContainer.Resolve<IBoosterButtonPositionService>().GetBoosterButtonPosition(boosterType) is { } button
            ? new(button.Center, 0)
            : GetPlayButtonPosition();

    // Some screens have a counter of their own in place of the panel's.
    private static Vector3 GetCoinPosition() => Panel is not { CurrencyPanelVisibility.ShowCoin: true } && CoinVisualizer.InSight is { } counter
        ? counter.Pill.Icon.WorldPosition
        : Panel?.GetCoinPosition() ?? default;

    private static Vector3 GetCurrencyPosition(CollectibleParams flight) =>
        flight is DynamicCurrencyCollectibleParams named && Panel is { } panel && panel.TryGetDynamicCurrencyPosition(named.currencyName, out var badge)
            ? badge
            : default;

    private readonly record struct Anchor(Vector3 Position, float Width);
}
