using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>Tells the mobile analytics service who has logged in.</summary>
public sealed class SetFirebaseUserIdPropertyCommand(IUserInfo userInfo, IMobileAnalyticsSdk sdk) : ICommand
{
    public void Execute() => sdk.SetUserId(userInfo.UserId);
}
