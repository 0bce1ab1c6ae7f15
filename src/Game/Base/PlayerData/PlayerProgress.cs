namespace Oravine.Game.Base.PlayerData;

/// <summary>How far the player has come.</summary>
public interface IPlayerProgress
{
    int GetProgress();

    /// <summary>The round beyond the last level; -1 before it.</summary>
    int GetRound();
}

public sealed class PlayerProgress : IPlayerProgress
{
    public int GetProgress() => PlayerData.Progress;

    public int GetRound() => PlayerData.Round;
}

[RootInstaller]
public sealed class PlayerProgressInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<PlayerProgress>().AsInterfaces();
}
