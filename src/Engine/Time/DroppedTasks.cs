namespace Oravine.Engine.Time;

/// <summary>The one way to start a task and not wait for it.</summary>
public static class DroppedTasks
{
    /// <summary>Lets the task run on by itself. A failure is logged; a cancellation is none.</summary>
    public static void Forget(this Task task, string tag = "Engine")
    {
        if (!task.IsCompletedSuccessfully)
            _ = Watch(task, tag);
    }

    private static async Task Watch(Task task, string tag)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Exception(e, tag);
        }
    }
}
