using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Rewards.DailyLogin;

/// <param name="currentDay">The streak's day, from 1 to 7.</param>
public sealed class DailyLoginScreenArguments(int currentDay, Action? dailyLoginGameActionComplete = null) : ScreenArguments
{
    public int CurrentDay => currentDay;

    public Action? DailyLoginGameActionComplete => dailyLoginGameActionComplete;
}

/// <summary>A week of visits as cards. One tap turns today's card over, and the next takes its gifts.</summary>
public sealed class DailyLoginPopUp : PopUp
{
    public const string Name = "DailyLoginPopUp";

    private readonly DailyLoginController _dailyLoginController = new();
    private Action? _dailyLoginGameActionCompleted;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        var arguments = (DailyLoginScreenArguments)screenArguments!;
        _dailyLoginController.Activate(arguments.CurrentDay, this);
        _dailyLoginGameActionCompleted = arguments.DailyLoginGameActionComplete;
        base.Activate(screenArguments);
    }

    public void OnFingerDown() => _dailyLoginController.Tap();

    public void Complete() => _dailyLoginGameActionCompleted?.Invoke();

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new DailyLoginPopUp();
        var root = MessageLayout.Build(
            popUp, Name, Text.Of("DAILY_LOGIN_TITLE"), onClose: null, popUp._dailyLoginController, MessageLayout.Message(Text.Of("DAILY_LOGIN_HINT")));
        root.Add(new Button("Anywhere", popUp.OnFingerDown) { Inset = default, PressedScale = 1, AnswersHover = false });
        return root;
    }
}
