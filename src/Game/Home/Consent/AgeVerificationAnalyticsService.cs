/*
 * Sends the analytics events of the age gate: a start and an end for the eligibility question and
 * for the age report, and the opening and clicking of pop-ups. Each event is made by Create, which
 * adds the app name. The last age category is kept in the preferences, so it outlives a single
 * request.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Consent;

/// <summary>Reports the requests for the player's age, and the pop-ups that follow them.</summary>
public interface IAgeVerificationAnalyticsService
{
    void ReportRequestStarted();

    void ReportRequestFinished(bool shouldBlock, AgeVerificationResult result, TimeSpan requestTime, int adultAge, int minAllowedAge);

    void EligibleRequestStarted();

    void EligibleRequestFinished(bool result, TimeSpan requestTime, AgeVerificationError? ageVerificationError);

    void OnPopupOpened(string popupName);

    void OnPopupClicked(string popupName);
}

/// <summary>Its events carry no common parameters: the player may be a child.</summary>
public sealed class AgeVerificationAnalyticsService(IAnalyticsWrapperSender sender)
    : AnalyticsServiceBase(sender, new EmptyAnalyticsDecorator()), IAgeVerificationAnalyticsService
{
    private const string PrefLastAgeCategory = "AgeVerification_LastAgeCategory";
    private const string DefaultAgeCategory = "AGE_NOT_RESTRICTED";

    public void ReportRequestStarted() => Create("age_request_started").Send();

    /// <summary>
    /// The category is stored only when there is no error. A failed request thus reports the
    /// category of the last good one, or AGE_NOT_RESTRICTED if there has been none.
    /// </summary>
    public void ReportRequestFinished(bool shouldBlock, AgeVerificationResult result, TimeSpan requestTime, int adultAge, int minAllowedAge)
    {
        var error = result.Error?.Message ?? "";
        if (error.Length == 0)
            Preferences.Current.Set(PrefLastAgeCategory, CalculateAgeCategory(result.AgeLower ?? 0, minAllowedAge, adultAge, shouldBlock));

        Create("age_request_ended")
            .AddParam("result", error.Length == 0 ? 1 : 0)
            .AddParam("duration", requestTime.TotalSeconds)
            .AddParam("age_category", Preferences.Current.GetText(PrefLastAgeCategory, DefaultAgeCategory))
            .AddParam("error_code", result.Error?.RawErrorCode)
            .AddParam("error", error)
            .Send();
    }

    public void EligibleRequestStarted() => Create("eligible_request_started").Send();

    /// <summary>
    /// The result and the success differ: a result of 0 with success true means that the platform
    /// answered but has no status for the player.
    /// </summary>
    public void EligibleRequestFinished(bool result, TimeSpan requestTime, AgeVerificationError? ageVerificationError) => Create("eligible_request_ended")
        .AddParam("result", result ? 1 : 0)
        .AddParam("duration", requestTime.TotalSeconds)
        .AddParam("success", ageVerificationError == null)
        .AddParam("error", ageVerificationError?.Message ?? "")
        .AddParam("error_code", ageVerificationError?.RawErrorCode)
        .Send();

    public void OnPopupOpened(string popupName) => Create("age_certificate_popup_opened").AddParam("popup_name", popupName).Send();

    public void OnPopupClicked(string popupName) => Create("age_certificate_popup_clicked").AddParam("popup_name", popupName).Send();

    /// <summary>
    /// With a minimum of 13 and an adult age of 18, a blocked player of 10 is MINOR and one of 15
    /// is AGE_RESTRICTED_NOT_APPROVED. Let in, 15 is AGE_RESTRICTED_APPROVED, while 18 or an
    /// unknown age, passed as 0, gives the default. The caller receives the two limits in the
    /// opposite order, and both are ints, so the compiler won't notice a swap.
    /// </summary>
    private static string CalculateAgeCategory(int ageLower, int minAgeAllowed, int adultAge, bool shouldBlock)
    {
        if (shouldBlock)
            return ageLower < minAgeAllowed ? "MINOR" : "AGE_RESTRICTED_NOT_APPROVED";
        return ageLower > 0 && ageLower < adultAge ? "AGE_RESTRICTED_APPROVED" : DefaultAgeCategory;
    }

    private IAnalyticsEvent Create(string name) => CreateEvent(name).AddParam("app_name", GameConfiguration.AppName);
}

[RootInstaller]
public sealed class AgeVerificationAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AgeVerificationAnalyticsService>().AsInterfaces();
}
