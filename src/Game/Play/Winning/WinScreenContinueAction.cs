using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.Winning;

/// <summary>Goes on to the next level when its turn has come.</summary>
public sealed class WinScreenContinueAction(bool skipPreBooster, int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        try
        {
            new ContinueCommand(skipPreBooster, playFtueMoveInAnimation: false).Execute();
        }
        finally
        {
            Complete();
        }
    }
}

/// <summary>The win screen's companion. The screen handles its buttons by itself.</summary>
public sealed class WinScreenFunction : ScreenFunction
{
    public void OnNextLevelPressed() { }

    public void OnDailyQuestButtonDown() { }
}
