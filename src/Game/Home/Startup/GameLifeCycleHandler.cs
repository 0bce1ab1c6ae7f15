namespace Oravine.Game.Home.Startup;

/// <summary>Lets a feature have the game start over without closing the program.</summary>
public interface IGameLifeCycle
{
    void SoftReload(string reason);
}

public sealed class GameLifeCycleHandler : IGameLifeCycle
{
    public void SoftReload(string reason) => new RestartGameCommand(reason).Execute();
}

[RootInstaller]
public sealed class GameLifeCycleInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GameLifeCycleHandler>().AsInterfaces();
}
