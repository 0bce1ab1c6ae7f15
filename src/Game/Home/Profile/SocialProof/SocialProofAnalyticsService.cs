/*
 * Adds the social proof parameters to the analytics events of a level's start and success, and
 * leaves events of other statuses as they are. The figure is looked up by the current progress; a
 * start reports its in-level key and value, a success those of the win. GetErrorValue then adds
 * the reason why nothing was shown.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>Tells a level's start and its win which figure the player saw, or why none.</summary>
public sealed class SocialProofAnalyticsService(ISocialProofService socialProof, ILevelAttemptNumberService attempts, IExpertLevelsService expertLevels)
    : ILevelEventDecorator
{
    public const string ErrorValueWrongMsg = "missing_localization_key";
    public const string ErrorValueMsgNotShown = "attempt_higher_than_1";

    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (status is not (LevelStatus.Start or LevelStatus.Success))
            return;
        var isToggleOn = socialProof.IsEnabled();
        var data = socialProof.GetSocialProofData(expertLevels.GetCurrentProgress());
        var (key, value) = status == LevelStatus.Start ? (data?.InLevelLocalizationKey, data?.InLevelValue) : (data?.LevelWinLocalizationKey, data?.LevelWinValue);
        report
            .AddParam("is_toggle_on", isToggleOn ? 1 : 0)
            .AddParam("is_msg_config", data != null)
            .AddParam("msg", key)
            .AddParam("value", (float?)value)
            .AddParam("error_value", data == null ? null : GetErrorValue(isToggleOn, key));
    }

    /// <summary>
    /// The order of the checks decides which reason is reported. On attempt 2 with an untranslated
    /// key the result is "attempt_higher_than_1", and with the toggle off there is no reason at
    /// all.
    /// </summary>
    private string? GetErrorValue(bool isToggleOn, string? locKey)
    {
        if (!isToggleOn)
            return null;
        if (attempts.GetLevelAttemptNumber() > 1)
            return ErrorValueMsgNotShown;
        return SocialProofValidationUtil.HasTranslation(locKey) ? null : ErrorValueWrongMsg;
    }
}
