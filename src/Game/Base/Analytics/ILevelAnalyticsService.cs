using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Base.Analytics;

/// <summary>Counts what players do in levels.</summary>
public interface ILevelAnalyticsService
{
    /// <summary>What the running level is made of.</summary>
    void SendLevelTypeStat();

    /// <summary>The player has no life left.</summary>
    /// <param name="type">What lives cost, and how much of it.</param>
    /// <param name="content">What is offered instead, where there is a choice.</param>
    /// <param name="amountLeft">The free lives that wait.</param>
    void SendLifeFinished(string type, int amount, RefillBundleOffer? bundle, string? content, int? amountLeft);

    /// <summary>The player learns what leaving the level costs.</summary>
    /// <param name="content">What was shown of it.</param>
    void SendAreYouSurePopupDisplayed(string content);

    /// <summary>A choice after a lost attempt.</summary>
    void SendFailScreenButtonChose(ButtonType button, string content);

    /// <summary>A choice when asked whether to leave a running level.</summary>
    void SendAreYouSureScreenButtonChose(ButtonType button, string content);

    /// <summary>The player has won time in which levels pay double.</summary>
    void SendClaimRewardMultiplierStat(TimeSpan duration, DateTime end);

    /// <summary>A level that was won paid double.</summary>
    void SendLevelWinWithX2Stat();
}
