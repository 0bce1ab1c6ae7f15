namespace Oravine.Game.Economy.Ads.Reviews;

/// <summary>How a call to the platform's reviews has ended.</summary>
public enum ReviewErrorCode { NoError, RequestFailed, LaunchFailed, StoreNotFound }

/// <summary>The platform's leave to show its review dialog once.</summary>
public sealed class ReviewInfo;

/// <summary>The dialog in which the platform takes a review without leaving the game.</summary>
public interface IInAppReview
{
    Task<(ReviewInfo? Info, ReviewErrorCode Error)> RequestReviewFlow();

    Task<ReviewErrorCode> LaunchReviewFlow(ReviewInfo info);
}

/// <summary>Stands in for it: a desktop has no such dialog, so it only counts.</summary>
public sealed class StandInReview : IInAppReview
{
    /// <summary>Plays a request, which can be made to fail or to take its time.</summary>
    public Func<Task<ReviewErrorCode>> OnRequest { get; set; } = static () => Task.FromResult(ReviewErrorCode.NoError);

    public int Launches { get; private set; }

    public async Task<(ReviewInfo? Info, ReviewErrorCode Error)> RequestReviewFlow()
    {
        var error = await OnRequest();
        return (error == ReviewErrorCode.NoError ? new() : null, error);
    }

    public Task<ReviewErrorCode> LaunchReviewFlow(ReviewInfo info)
    {
        Launches++;
        return Task.FromResult(ReviewErrorCode.NoError);
    }
}
