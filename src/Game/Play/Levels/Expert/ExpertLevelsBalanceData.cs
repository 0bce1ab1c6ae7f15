using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Expert;

public sealed class ExpertLevelsBalanceDataModel
{
    public bool IsFallbackTriggered;

    /// <summary>The player was told of the fallback, or it was settled at a start without a word.</summary>
    public bool WasFallbackAnimationPlayed;

    /// <summary>The level won last had fallen back.</summary>
    public bool WasPreviousLevelFallback;

    /// <summary>The present level was an expert level when the player last met it.</summary>
    public bool WasExpertWhenAttempted;
}

/// <summary>How far the player is with the present expert level.</summary>
public interface IExpertLevelsBalanceData
{
    bool GetIsFallbackTriggered();

    void SetIsFallbackTriggered(bool value);

    bool GetWasExpertWhenAttempted();

    void SetWasExpertWhenAttempted(bool value);

    bool GetWasFallbackAnimationPlayed();

    void SetWasFallbackAnimationPlayed(bool value);

    bool GetWasPreviousLevelFallback();

    void SetWasPreviousLevelFallback(bool value);

    /// <summary>A level is won: all that stays is whether it had fallen back.</summary>
    void Reset();
}

public sealed class ExpertLevelsBalanceData(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<ExpertLevelsBalanceDataModel>(dirtyObserver, fileSystem, logger, clientDomain), IExpertLevelsBalanceData
{
    public bool GetIsFallbackTriggered() => Data is { IsFallbackTriggered: true };

    public void SetIsFallbackTriggered(bool value) => Change(model => model.IsFallbackTriggered = value);

    public bool GetWasExpertWhenAttempted() => Data is { WasExpertWhenAttempted: true };

    public void SetWasExpertWhenAttempted(bool value) => Change(model => model.WasExpertWhenAttempted = value);

    public bool GetWasFallbackAnimationPlayed() => Data is { WasFallbackAnimationPlayed: true };

    public void SetWasFallbackAnimationPlayed(bool value) => Change(model => model.WasFallbackAnimationPlayed = value);

    public bool GetWasPreviousLevelFallback() => Data is { WasPreviousLevelFallback: true };

    public void SetWasPreviousLevelFallback(bool value) => Change(model => model.WasPreviousLevelFallback = value);

    public void Reset() => Change(model =>
    {
        model.WasPreviousLevelFallback = model.IsFallbackTriggered;
        model.IsFallbackTriggered = model.WasFallbackAnimationPlayed = model.WasExpertWhenAttempted = false;
    });

    private void Change(Action<ExpertLevelsBalanceDataModel> change)
    {
        if (Data == null)
            return;
        change(Data);
        Save();
    }
}
