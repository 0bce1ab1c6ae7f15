using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile;

/// <summary>The two ways to write a name.</summary>
public enum PlayerNameViewState
{
    Golden = 0,
    Normal = 1,
}

/// <summary>Writes any player's name, in gold for those who have earned it.</summary>
/// <param name="useLocalPlayerStyle">The name is that of this game's player and follows the player's own choice.</param>
public sealed class PlayerNameDisplayer(Label nameText, bool useLocalPlayerStyle = false) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly PlayerNameStyle _style = new();

    public static PlayerNameViewState GetPlayerNameViewState(bool isPremium, bool isQiroPassActive, bool isPremiumPass, bool isQiroPassV2Premium) =>
        isPremium && isQiroPassActive || isPremiumPass || isQiroPassV2Premium ? PlayerNameViewState.Golden : PlayerNameViewState.Normal;

    /// <param name="isPremium">Has bought the pass that runs while <paramref name="isQiroPassActive"/>.</param>
    /// <param name="hasSubscription">Earns no gold.</param>
    public void Activate(
        string? name, bool isPremium = false, bool isQiroPassActive = false, bool isPremiumPass = false, bool hasSubscription = false, bool isQiroPassV2Premium = false)
    {
        nameText.Text = PlayerName.Clean(name);
        if (useLocalPlayerStyle)
            RefreshLocalStyle();
        else if (GetPlayerNameViewState(isPremium, isQiroPassActive, isPremiumPass, isQiroPassV2Premium) == PlayerNameViewState.Golden)
            ActivateGoldenView();
        else
            ActivateNormalView();
    }

    public void ActivateGoldenView() => _style.Apply(nameText, golden: true);

    public void ActivateNormalView() => _style.Apply(nameText, golden: false);

    public void RefreshLocalStyle() => _style.Apply(nameText, ServiceLocator.Get<IPlayerCredentialsService>() is { UseGoldenName: true });

    protected override void OnEnable()
    {
        if (!useLocalPlayerStyle)
            return;
        _subscriptions.On(SignalBus.Get<PlayerCosmeticsChangedSignal>(), RefreshLocalStyle);
        _subscriptions.On(SignalBus.Get<PerkActivatedSignal>(), PerkType.GoldenFrameAndName, RefreshLocalStyle);
        _subscriptions.On(SignalBus.Get<PerkDeactivatedSignal>(), PerkType.GoldenFrameAndName, RefreshLocalStyle);
        RefreshLocalStyle();
    }

    protected override void OnDisable() => _subscriptions.Clear();
}
