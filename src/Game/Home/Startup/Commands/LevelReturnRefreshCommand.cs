using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>On the way back from a level: tries once to log in a player who is not.</summary>
public sealed class LevelReturnRefreshCommand(ILoginService loginService, VLMAnalytics analytics, ILogger logger) : ICommand
{
    public void Execute() => Refresh().Forget();

    private async Task Refresh()
    {
        if (loginService.IsLoggedIn)
            return;

        try
        {
            await loginService.LoginWithDevice(useQiroId: false, analytics.GetSessionIdText(), analytics.UserData.AmountSession);
        }
        catch (Exception e)
        {
            logger.Exception(e);
        }
    }
}
