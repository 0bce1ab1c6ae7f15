using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>What the buttons of the older offer do.</summary>
public sealed class DailyQuestPlayOnScreenFunction : ScreenFunction
{
    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void OnGameEndButtonDown()
    {
        Screens.CloseScreenNow(DailyQuestPlayOnScreen.Name);
        Screens.OpenScreen(FailScreen.Name);
    }

    /// <summary>With too few coins the store opens over the offer.</summary>
    public void OnReviveButtonDown()
    {
        var revives = QiroApplication.RootContainer.Resolve<BoosterRevives>();
        if (!revives.TryPay(revives.ContinuePrice, InventorySpendReason.Revive, OpenStoreReason.Revive, extras: null))
            return;
        Screens.CloseScreenNow(DailyQuestPlayOnScreen.Name);
        QiroApplication.RootContainer.Resolve<BoosterManager>().UseRevive();
    }
}

/// <summary>The older offer to go on with a day that is lost.</summary>
public sealed class DailyQuestPlayOnScreen : Screen
{
    public const string Name = "DailyQuestPlayOnScreen";

    private readonly BigButton _revive;

    private DailyQuestPlayOnScreen() => _revive = new("", OnReviveButtonDown) { Name = "Go on with the day", Spends = true };

    private DailyQuestPlayOnScreenFunction Function => (DailyQuestPlayOnScreenFunction)ScreenFunction!;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        _revive.Text = $"{Text.Of("PLAY_ON")} <sprite=0>{QiroApplication.RootContainer.Resolve<BoosterRevives>().ContinuePrice}";
        base.Activate(screenArguments);
    }

    public void OnGameEndButtonDown() => Function.OnGameEndButtonDown();

    public void OnReviveButtonDown() => Function.OnReviveButtonDown();

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.DAILY, Function = typeof(DailyQuestPlayOnScreenFunction))]
    private static SceneObject Build()
    {
        var screen = new DailyQuestPlayOnScreen();
        return MessageLayout.Build(
            screen, Name, Text.Of("OUT_OF_TIME"), screen.OnGameEndButtonDown, MessageLayout.Icon("icons/clock"),
            screen._revive);
    }
}

/// <summary>Says why a day can't go on as it is.</summary>
public sealed class DailyPuzzleContinuePopUp : PopUp
{
    public const string Name = "DailyPuzzleContinuePopUp";

    private readonly Label _outOfMoves = Part("OUT_OF_SPACE");
    private readonly Label _outOfTime = Part("OUT_OF_TIME");
    private readonly Picture _loseAHeart = MessageLayout.Icon("icons/half-heart");
    private readonly BigButton _continueContent;
    private readonly SmallButton _restart;

    private DailyPuzzleContinuePopUp()
    {
        _continueContent = new(Text.Of("PLAY_ON"), OnCloseButtonDown);
        _restart = new(Text.Of("TRY_AGAIN"), OnCloseButtonDown);
        _outOfTime.Active = _restart.Active = false;
    }

    public override string GetName() => Name;

    public void ShowContinueContent(bool state) => _outOfMoves.Active = state;

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.DAILY)]
    private static SceneObject Build()
    {
        var popUp = new DailyPuzzleContinuePopUp();
        return MessageLayout.Build(
            popUp, Name, Text.Of("TAB_DAILY"), popUp.OnCloseButtonDown, popUp._loseAHeart, popUp._outOfMoves, popUp._outOfTime, popUp._continueContent, popUp._restart);
    }

    private static Label Part(string key) => MessageLayout.Message(Text.Of(key));
}
