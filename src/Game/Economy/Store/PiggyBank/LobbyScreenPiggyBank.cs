using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <summary>The piggy bank's button in the lobby. Its number counts up by what a win has added.</summary>
public sealed class LobbyScreenPiggyBank : Component
{
    private const float CountSeconds = 0.8f;
    private const float CountDelay = 0.6f;

    private readonly EventBadge _tile;
    private readonly Badge _fullSign = new(Text.Of("PIGGY_FULL")) { Anchor = Side.Top, Scale = new(0.8f), Active = false };
    private Tween? _counting;
    private int? _shownAmount;

    private LobbyScreenPiggyBank() => _tile = new("icons/piggy-bank", OnClick) { Name = "Piggy bank", Active = false, Content = [_fullSign, this] };

    public void Initialize(bool isActive, bool isFull, int currentAmount)
    {
        _tile.Active = isActive;
        SetPiggyBankFull(isFull);
        _counting?.Kill();
        if (isActive && _shownAmount is { } shown && shown < currentAmount)
            _counting = Tween.To(shown, currentAmount, CountSeconds, Show).Delay(CountDelay).OnComplete(() => _tile.PunchScale(new(0.15f), 0.3f, swings: 2)).Of(_tile);
        else
            Show(currentAmount);
    }

    public void Refresh()
    {
        Initialize(PiggyBankData.ShouldShowButtonAtLobby(), PiggyBankData.IsPiggyBankFull(), PiggyBankData.Coins);
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    public void SetPiggyBankFull(bool isFull) => _fullSign.Active = isFull;

    public void OnClick()
    {
        if (QiroApplication.RootContainer.Resolve<IOfflineService>().IsOffline)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        else
            UIContainer.Instance!.ScreenManager.OpenScreen(PiggyBankPopUp.Name, new PiggyBankPopUpArguments(RequestFrom.UserClick));
    }

    protected override void OnCreate() =>
        Subscriptions.Of(this).On(add => EventManager.PiggyBankCoinChanged += add, remove => EventManager.PiggyBankCoinChanged -= remove, OnCoinChanged);

    // What a level adds is counted when the lobby is back.
    private void OnCoinChanged()
    {
        if (!QiroApplication.RootContainer.Resolve<IGameStateManager>().IsInLevel)
            Refresh();
    }

    private void Show(int amount) => (_shownAmount, _tile.Caption) = (amount, Localisation.Number(amount));

    [Template(LobbyIcons.Widgets + "LobbyBottomLeft/PiggyBank")]
    private static SceneObject Build() => new LobbyScreenPiggyBank()._tile;
}
