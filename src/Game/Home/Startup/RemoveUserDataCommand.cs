using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Startup;

/// <summary>Removes what this device knows of the player, whose account is being deleted, and starts over as a new installation.</summary>
public sealed class RemoveUserDataCommand(IUserInfo userInfo, IOfflineStorageService offlineStorage) : ICommand
{
    public void Execute() => Remove().Forget(ErrorTags.Global);

    private async Task Remove()
    {
        GameAnalyticsService.Instance.SendUserDeleted(userInfo.UserId, userInfo.ClientDeviceId);

        // First of all, so that the account can't be played offline even if the program ends right here.
        await offlineStorage.DeleteBucketAsync(OfflineStorageType.LoginResponse);
        if (QiroApplication.RootContext == null)
            return;

        new CleanDataModelsCommand().Execute();
        await new RestartGameCommand("User Delete").Restart(betweenGames: () =>
        {
            // Not earlier: a game that is ending saves what it still has in hand.
            Preferences.Current.DeleteAll();
            Preferences.Current.Flush();
            OfflineStorageService.DeleteAll();
        });
    }
}
