namespace Oravine.Game.Home.Startup;

/// <summary>The scenes by their numbers.</summary>
public enum SceneMap
{
    SplashScene = 0,
    LoadingScene = 1,
    ManagersScene = 2,
    SampleScene = 3,
}

/// <summary>Moves the start from one scene to the next; each replaces the former.</summary>
public interface ISceneNavigationService
{
    /// <summary>For a caller that doesn't wait; a failure is logged.</summary>
    void LoadScene(SceneMap scene);

    Task LoadSceneAsync(SceneMap scene, CancellationToken token = default);

    /// <summary>The caller may hold the scene back until it allows its activation.</summary>
    SceneLoading LoadSceneAsyncOp(SceneMap scene, CancellationToken token = default);
}

public sealed class SceneNavigationService : ISceneNavigationService
{
    public void LoadScene(SceneMap scene) => LoadSceneAsync(scene).Forget();

    public Task LoadSceneAsync(SceneMap scene, CancellationToken token = default) => LoadSceneAsyncOp(scene, token).Done;

    public SceneLoading LoadSceneAsyncOp(SceneMap scene, CancellationToken token = default) => Stage.Scenes.Load((int)scene, token: token);
}

[RootInstaller]
public sealed class SceneNavigationServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SceneNavigationService>().AsInterfaces();
}
