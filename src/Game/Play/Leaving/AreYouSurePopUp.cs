using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.Leaving;

/// <summary>The player is asked whether to leave the running level.</summary>
public sealed class AreYouSureV1PopupOpenedSignal : Signal;

public sealed class AreYouSureV1PopupClosedSignal : Signal;

/// <summary>Asks before a running level is left.</summary>
public sealed class AreYouSurePopUp : PopUp
{
    public const string Name = "AreYouSurePopUp";

    private readonly FailScreenContentFlow _flow = new([ExpertLevelAreYouSureContentItemView.AsFailScreenContent(), LifeFailScreenContent.Build()]);

    /// <summary>Asks with the newer pop-up, where the configuration has it.</summary>
    public static void Open()
    {
        if (!TriggerAreYouSurePopupCommand.Create().TryShowPopup(AreYouSureReason.Quit))
            UIContainer.Instance?.ScreenManager.OpenScreen(Name);
    }

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _flow.PrepareContentFlow();
        SignalBus.Get<AreYouSureV1PopupOpenedSignal>().Invoke();
    }

    protected override void OnClosing() => SignalBus.Get<AreYouSureV1PopupClosedSignal>().Invoke();

    public override void OnCloseButtonDown()
    {
        Report(ButtonType.CLOSE);
        base.OnCloseButtonDown();
    }

    private void OnQuitButtonDown()
    {
        Report(ButtonType.QUIT);
        _flow.ActivateNextStep(Quit);
    }

    private static void Quit()
    {
        new QuitLevelCommand().Execute();
        Interstitials.Leave(InterstitialAdTrigger.LevelFail, new ReturnToLobbyCommand(ButtonLocation.AreYouSureScreenQuitButton).Execute);
    }

    private void Report(ButtonType button)
    {
        GameStatsManager.Instance.OnAreYouSureScreenButtonSelection(button, _flow.GetCurrentContentFlowName());
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var popUp = new AreYouSurePopUp();
        return MessageLayout.Build(
            popUp, Name, Text.Of("LEAVE_LEVEL_TITLE"), popUp.OnCloseButtonDown,
            [.. popUp._flow.Views,
                new BigButton(Text.Of("KEEP_PLAYING"), popUp.OnCloseButtonDown) { Size = new(740, 208) },
                new SmallButton(Text.Of("LEAVE_LEVEL_CONFIRM"), popUp.OnQuitButtonDown, Tone.Red) { Size = new(420, 144) }]);
    }
}
