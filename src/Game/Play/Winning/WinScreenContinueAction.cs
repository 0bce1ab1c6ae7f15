using Oravine.Game.Base.Kits.Actions;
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
