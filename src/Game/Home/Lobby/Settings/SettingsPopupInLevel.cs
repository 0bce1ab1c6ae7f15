using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The settings of a level, which stands still meanwhile.</summary>
public sealed class SettingsPopupInLevel : SettingsPopUpBase
{
    public const string Name = "SettingsPopupInLevel";

    private SmallButton _support = null!;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _support.Active = Settings.HasWebPages;
        SignalBus.Get<SettingsPopupSortingOrderChangedSignal>().Invoke(Canvas.Order + 1);
        SignalBus.Get<SettingsAnimationStartSignal>().Invoke(false);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        SignalBus.Get<SettingsAnimationStartSignal>().Invoke(true);
    }

    protected override void TellStatus(bool isOpen) => SignalBus.Get<SettingsPopUpInLevelStatusSignal>().Invoke(isOpen);

    private void OnResumeButtonDown()
    {
        if (QiroApplication.RootContainer.Resolve<ITimeBaseLevelActivationProvider>().IsTimeBaseLevelActive)
            TimeBaseLevelPausePopUpView.OnContinueClicked();
        OnCloseButtonDown();
    }

    [Template("Screens/SettingsPopupInLevel")]
    private static SceneObject Build()
    {
        var popUp = new SettingsPopupInLevel();
        var leave = new SmallButton(Text.Of("LEAVE_LEVEL"), icon: "icons/home") { Size = new(420, 144) };
        var home = new HomeButton(leave, failScreen: false);
        home.Initialize(ButtonLocation.SettingsScreenBaseHomeButton);
        leave.Clicked += home.OnHomeButtonDown;
        popUp._support = new(Text.Of("SUPPORT"), () => popUp.Settings.OpenSupport(popUp.Arguments), icon: "icons/support") { Size = new(380, 144) };
        return MessageLayout.Build(
            popUp, Name, Text.Of("PAUSED"), popUp.OnCloseButtonDown,
            popUp.BuildSwitches(), new BigButton(Text.Of("RESUME"), popUp.OnResumeButtonDown),
            new Row(20) { leave, popUp._support });
    }
}
