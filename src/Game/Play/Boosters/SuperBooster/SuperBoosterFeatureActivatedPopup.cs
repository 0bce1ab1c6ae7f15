using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Nothing yet.</summary>
public sealed record SuperBoosterActivationPopupData(string ImpressionSource = "");

/// <summary>Tells the player in the lobby that the booster is charged.</summary>
public sealed class SuperBoosterFeatureActivatedPopup : PopupViewBase
{
    public override Task ShowAsync()
    {
        SignalBus.Get<FeatureActivatedPopupImpressionSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        return base.ShowAsync();
    }

    public void OnCloseButtonClicked()
    {
        SignalBus.Get<FeatureActivatedPopupClickSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        SignalBus.Get<FeatureActivatedPopupClosedSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        Close();
    }

    [Template(SuperBoosterConsts.ViActivationPopupAddressableKey)]
    private static SceneObject Build()
    {
        var view = new SuperBoosterFeatureActivatedPopup();
        return MessageLayout.Build(
            view, "Super booster charged", Text.Of("SUPER_BOOSTER_TITLE"), view.OnCloseButtonClicked,
            MessageLayout.Icon("icons/super-booster"), MessageLayout.Message(Text.Of("SUPER_BOOSTER_CHARGED")),
            new BigButton(Text.Of("SUPER_BOOSTER_GREAT"), view.OnCloseButtonClicked) { Name = "Great" });
    }
}

/// <summary>Has its turn when the player comes to the lobby.</summary>
public sealed class SuperBoosterLobbyStep(SuperboosterService superBooster, IPopupService popups) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.SuperBooster;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new SuperBoosterShowPopupAction(priority, superBooster, popups);
}

/// <summary>Shows the pop-up once for each time that the booster was earned. The lobby goes on however that ends.</summary>
public sealed class SuperBoosterShowPopupAction(int priority, SuperboosterService superBooster, IPopupService popups) : GameAction(priority)
{
    public override bool ShouldBlockFlow => CanFeatureActivePopupShownAutomatic();

    public static bool CanFeatureActivePopupShownAutomatic() => Preferences.Current.GetInt(SuperBoosterConsts.CanFeatureActivePopupShowKey) == 1;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (superBooster.IsFeatureActiveAndUnlocked() && CanFeatureActivePopupShownAutomatic())
            Show().Forget();
        else
            Complete();
    }

    private async Task Show()
    {
        Preferences.Current.Set(SuperBoosterConsts.CanFeatureActivePopupShowKey, 0);
        try
        {
            var popup = await popups.ShowAsync(new AddressableAsset(SuperBoosterConsts.ViActivationPopupAddressableKey), new SuperBoosterActivationPopupData());
            if (popup is { IsClosed: false })
            {
                popup.OnClosed += Complete;
                return;
            }
        }
        catch (Exception)
        {
            Complete();
            throw;
        }

        Complete();
    }
}
