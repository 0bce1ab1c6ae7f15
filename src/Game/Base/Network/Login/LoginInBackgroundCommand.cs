using Oravine.Engine.Time;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.Login;

/// <summary>Goes on trying to log in after the start had to do without.</summary>
public sealed class LoginInBackgroundCommand(ILoginService loginService, ILogger logger)
{
    private const double SecondsBetweenAttempts = 10;

    public bool HasCompleted { get; private set; }

    public void Run(Action<LoginResult>? onSuccess, string sessionId, int sessionNumber, CancellationToken token) =>
        RetryLogin(onSuccess, sessionId, sessionNumber, token).Forget();

    private async Task RetryLogin(Action<LoginResult>? onSuccess, string sessionId, int sessionNumber, CancellationToken token)
    {
        try
        {
            LoginResult? result;
            do
            {
                await Wait.RealSeconds(SecondsBetweenAttempts, token);
                result = await loginService.LoginWithDevice(useQiroId: false, sessionId, sessionNumber);
            }
            while (result == null);

            logger.Info("Login retry process was cancelled by a successful login");
            onSuccess?.Invoke(result);
        }
        finally
        {
            HasCompleted = true;
        }
    }
}
