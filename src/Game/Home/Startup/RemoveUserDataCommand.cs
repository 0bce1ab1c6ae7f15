using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Startup;

/// <summary>Removes what this device knows of the player, whose account is being deleted, and starts over as a new installation.</summary>
public sealed class RemoveUserDataCommand(IOfflineStorageService offlineStorage) : ICommand
{
    public void Execute() => Remove().Forget(ErrorTags.Global);

    private async Task Remove()
    {
        var user = QiroApplication.RootContainer.Resolve<IUserInfo>();
        GameAnalyticsService.Instance.SendUserDeleted(user.UserId, user.ClientDeviceId);
        await offlineStorage.DeleteBucketAsync(OfflineStorageType.LoginResponse);
        new CleanDataModelsCommand().Execute();
        await new RestartGameCommand("User Delete").Restart(betweenGames: () =>
        {
            // Not earlier: a game that is ending saves what it still has in hand.
            Preferences.Current.DeleteAll();
            Preferences.Current.Flush();
        });
    }
}
