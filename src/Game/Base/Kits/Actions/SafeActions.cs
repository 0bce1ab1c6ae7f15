namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Actions are written by every feature; one that throws must not stop those that wait behind it.</summary>
internal static class SafeActions
{
    private const string LogTag = "ActionSequence";

    /// <summary>False when it failed: then it counts as completed.</summary>
    public static bool TryRun(this IAction action)
    {
        try
        {
            action.Run();
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"Attempted to run the action {action} but there are errors, completing the action immediately. Message:{e}", LogTag);
            return false;
        }
    }

    /// <summary>False when it failed: then it counts as completed.</summary>
    public static bool TryCancel(this IAction action)
    {
        try
        {
            action.Cancel();
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"Attempted to cancel the action {action} but there are errors. Message:{e}", LogTag);
            return false;
        }
    }
}
