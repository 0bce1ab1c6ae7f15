using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>Where a testers' build fetches the configuration profiles that it can switch between. This build has no such menu.</summary>
public sealed class DownloadAndCacheProfilesForCheatCommand : ICommand
{
    public void Execute() => RepeatedDownloadAndCacheProfiles().Forget();

    public static Task RepeatedDownloadAndCacheProfiles() => Task.CompletedTask;
}
