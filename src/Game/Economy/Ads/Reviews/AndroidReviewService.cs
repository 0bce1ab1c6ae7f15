/*
 * Fetches a ReviewInfo at start and spends it on the review dialog after a good rating, once the
 * base class has reported that rating. _reviewInfo holds the unspent one, and
 * _duringRequestInfoFlow keeps StartReview from beginning a second request while one is running.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Ads.Reviews;

[RootInstaller]
public sealed class ReviewServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StandInReview>().AsInterfacesAndSelf();
        bind.Single<AndroidReviewService>().AsInterfaces();
    }
}

/// <summary>Leads from a good rating on to the platform's review dialog, whose leave it fetches ahead.</summary>
public sealed class AndroidReviewService(VLMAnalytics analytics, IConfigDefaultsService toggles, IInAppReview reviewManager)
    : EditorReviewService(analytics, toggles), IService
{
    private const int MaxRetryAttempts = 10;
    private const float WaitTimeDelay = 0.5f;

    private ReviewInfo? _reviewInfo;
    private bool _duringRequestInfoFlow;

    public Task InitializeAsync()
    {
        GetReviewInfoAndroid().Forget();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync() => Task.CompletedTask;

    public override void OnYesButtonClicked(int rating)
    {
        base.OnYesButtonClicked(rating);
        CoroutineRunner.Begin(StartReview);
    }

    // A request that has failed is made again with the next good rating.
    private async Task GetReviewInfoAndroid()
    {
        _duringRequestInfoFlow = true;
        try
        {
            (_reviewInfo, var error) = await reviewManager.RequestReviewFlow();
            if (error != ReviewErrorCode.NoError)
                VLMLog.Log($"{error}");
        }
        finally
        {
            // Cleared even when the request throws, since a flag left set would stop StartReview
            // from requesting again.
            _duringRequestInfoFlow = false;
        }
    }

    private async Task StartReview(CancellationToken token)
    {
        if (_reviewInfo == null && !_duringRequestInfoFlow)
            GetReviewInfoAndroid().Forget();
        // Ten waits of 0.5 seconds give the request about 5 seconds. After that this rating goes
        // without a dialog, but an answer that comes later is still kept for the next one.
        for (var waits = 0; _reviewInfo == null && waits < MaxRetryAttempts; waits++)
            await Wait.Seconds(WaitTimeDelay, token);
        if (_reviewInfo is not { } info)
            return;

        // Given up before the launch, so that one info is never launched twice, even if the launch
        // fails. Only a successful launch fetches the next at once.
        _reviewInfo = null;
        if (await reviewManager.LaunchReviewFlow(info) == ReviewErrorCode.NoError)
            await GetReviewInfoAndroid();
    }
}
