using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Economy.Ads.Quality;

/// <summary>Why the service that watches the quality of adverts has not started.</summary>
public enum AdQualityInitError { Unknown, IllegalAppKey, NoNetworkConnection }

/// <summary>Hears, by these names, how that service's start has ended.</summary>
public interface IAdQualityInitCallback
{
    void adQualitySdkInitSuccess();

    void adQualitySdkInitFailed(AdQualityInitError error, string errorMessage);
}

/// <param name="LogLevel">The least that the service logs.</param>
public sealed record AdQualityConfig(string? UserId, IAdQualityInitCallback InitCallback, LogLevel LogLevel, bool IsTestMode);

/// <summary>The outside service that watches the quality of adverts.</summary>
public interface IAdQualitySdk
{
    void Initialize(string appKey, AdQualityConfig config);
}

/// <summary>Stands in for it; nothing leaves the machine.</summary>
public sealed class StandInAdQuality : StandInService, IAdQualitySdk
{
    /// <summary>Makes the start fail.</summary>
    public AdQualityInitError? Error { get; set; }

    public void Initialize(string appKey, AdQualityConfig config) => AnswerAfter(Begin(), config.InitCallback).Forget();

    private async Task AnswerAfter(Task start, IAdQualityInitCallback callback)
    {
        await start;
        if (Error is { } error)
            callback.adQualitySdkInitFailed(error, "The stand-in was told to fail");
        else
            callback.adQualitySdkInitSuccess();
    }
}
