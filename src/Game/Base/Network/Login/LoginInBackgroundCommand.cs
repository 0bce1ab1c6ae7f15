/*
 * Repeats a login until it gives a result, then hands that result to the callback once.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.Login;

/// <summary>Goes on trying to log in after the start had to do without.</summary>
public sealed class LoginInBackgroundCommand(Func<Task<LoginResult?>> logIn, ILogger logger)
{
    private const double SecondsBetweenAttempts = 10;

    public bool HasCompleted { get; private set; }

    public void Run(Action<LoginResult>? onSuccess, CancellationToken token) => RetryLogin(onSuccess, token).Forget();

    private async Task RetryLogin(Action<LoginResult>? onSuccess, CancellationToken token)
    {
        try
        {
            LoginResult? result;
            do
            {
                // The wait comes first, so even the first attempt starts ten seconds after Run.
                await Wait.RealSeconds(SecondsBetweenAttempts, token);
                result = await logIn();
            }
            while (result == null);

            logger.Info("Login retry process was cancelled by a successful login");
            onSuccess?.Invoke(result);
        }
        finally
        {
            // Set on cancellation or an exception too; otherwise LoginService would take the loop
            // for running and refuse to start another.
            HasCompleted = true;
        }
    }
}
