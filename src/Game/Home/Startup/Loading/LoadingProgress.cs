using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Startup.Loading;

/// <summary>Moves the loading bar while the start runs, and lets the managers scene in when the bar is full.</summary>
internal sealed class LoadingProgress(
    SceneLoaderProgressBarController bar, CancellationToken end, ISceneNavigationService scenes, IAppCycleAnalyticsService analytics, ITimeProvider time)
{
    private SceneLoading? _managersSceneLoadOp;
    private bool _shouldStopFakeLoader;

    public async Task RunFakeLoaderAnimation()
    {
        // Not the game's dice: how a bar wobbles must not change what is rolled after it.
        var curve = new FakeLoadingCurve(Dice.Apart);
        while (!curve.IsOver && !_shouldStopFakeLoader)
        {
            bar.SetProgress(curve.Advance(Stage.Clock.Delta));
            await Wait.NextFrame(end);
        }

        bar.SetProgress(1);
    }

    public void StartManagersSceneLoad()
    {
        _managersSceneLoadOp = scenes.LoadSceneAsyncOp(SceneMap.ManagersScene, end);
        _managersSceneLoadOp.AllowActivation = false;
        _managersSceneLoadOp.Done.Forget(ErrorTags.Global);
    }

    public void StartProgressBar()
    {
        analytics.SendLoadingStartedStat();
        bar.StartProgress(OnLoadingFinished);
    }

    private void OnLoadingFinished()
    {
        _shouldStopFakeLoader = true;
        bar.SetProgress(1);
        analytics.SendLoadingFinishedStat();
        GameMetricsTrackService.Instance.TrackClientLoadingFinishedMetric(time.AppRunTime);
        _managersSceneLoadOp!.AllowActivation = true;
    }
}
