using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>Offers another try once the event between two levels, if there is one, has had its turn.</summary>
public abstract class OpenPreBoosterAction(int priority, Action? callback) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        Call(callback, "running");
        Complete();
    }
}

public sealed class OpenPreBoosterOnFailLevelAction(int priority, Action? callback) : OpenPreBoosterAction(priority, callback);

public sealed class OpenPreBoosterOnQuitAction(int priority, Action? callback) : OpenPreBoosterAction(priority, callback);
