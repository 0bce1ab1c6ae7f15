using Oravine.Game.Base.Common;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Base.Analytics;

/// <summary>The buttons of the pop-up that offers another try.</summary>
public enum NewRetryFlowButtonType
{
    CloseButton = 0,
    PlayOnButton = 1,
    OutSideOfPopUp = 2,
    UndoButton = 3,
}

/// <summary>The events around a level, apart from the steps of an attempt.</summary>
public interface ILevelAnalyticsService
{
    /// <summary>The player has no life left.</summary>
    /// <param name="type">What lives cost, and how much of it.</param>
    /// <param name="content">What is offered instead, where there is a choice.</param>
    /// <param name="amountLeft">The free lives that wait.</param>
    void SendLifeFinished(string type, int amount, RefillBundleOffer? bundle, string? content, int? amountLeft);

    /// <summary>A choice after a lost attempt, on a screen that offers a bundle.</summary>
    void SendFailScreenButtonChosenStat(ButtonType button, FailScreenAnalyticsData data);

    /// <summary>The same on a screen without one.</summary>
    void SendFailScreenButtonChosenOldStat(ButtonType button, string content);

    void SendNewFailPopupImpressionStat(FailScreenAnalyticsData data);

    void SendFailPopupPromotionBannerClickedStat(FailScreenAnalyticsData data);

    void SendButtonClickedOnNewFailPopupStat(NewRetryFlowButtonType button);

    /// <summary>The player has won time in which levels pay double.</summary>
    void SendClaimRewardMultiplierStat(TimeSpan duration, DateTime end);

    /// <summary>A level that was won paid double.</summary>
    void SendLevelWinWithX2Stat();

    void SendPreBoosterPopUpOpenedStat(LevelDifficulty difficulty);

    void SendCommunityPopUpDisplayedStat(string source, int cooldown, int count);

    void SendCommunityPopUpButtonClickedStat(string source, int cooldown, int count);

    void SendCommunityPopUpCloseStat(string source, int cooldown, int count);

    void SendLevelInitializationStarted(GameState gameState);

    void SendLevelInitializationFinished(GameState gameState);

    /// <summary>All that comes before the first move is over.</summary>
    void SendLevelActionSequenceFinished(GameState gameState);
}
