namespace Oravine.Game.Base.Kits.Scenarios;

public sealed partial class Scenario
{
    private async Task ExecuteCommandsInternal(CancellationToken token)
    {
        LoadCommands();
        for (var i = 0; i < _commands.Count; i++)
        {
            var command = _commands[i];
            IsInExecution = true;
            try
            {
                if (command.Muted)
                    continue;
                await WaitWhileExecutionHeld(token);
                if (token.IsCancellationRequested)
                    return;

                command.ExecutingInProgress = true;
                if (command.WaitForComplete)
                    await ExecuteCommand(command);
                else
                    _ = ExecuteCommandWithoutWaiting(command);
            }
            catch (Exception e)
            {
                Report(command, e);
            }
            finally
            {
                command.ExecutingInProgress = false;
                IsInExecution = false;
            }
        }
    }

    private async Task ExecuteCommand(BaseCommand command)
    {
        if (command is not ITimeScalableCommand scaled || TimeScale <= 0f)
        {
            await command.Execute();
            return;
        }

        scaled.SetTimeScale(TimeScale);
        try
        {
            await command.Execute();
        }
        finally
        {
            scaled.ReleaseTimeScale();
        }
    }

    private async Task ExecuteCommandWithoutWaiting(BaseCommand command)
    {
        try
        {
            await ExecuteCommand(command);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Report(command, e);
        }
    }

    private async Task WaitWhileExecutionHeld(CancellationToken token)
    {
        while (this.Exists() && !token.IsCancellationRequested && ExecutionHold?.Invoke(this) == true)
            await Wait.NextFrame();
    }

    // A command that fails costs its own effect only. It is told to the developer, not shipped as an error of the game.
    private void Report(BaseCommand command, Exception error) => Log.Info(
        $"Scenario failed to execute a command of type {command.GetType().Name} path: {(HasOwner ? Owner.Name : "")}.\n{error}", LogTag);
}
