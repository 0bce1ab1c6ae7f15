/*
 * Wraps the platform's age signals so that an answer, a failure, a null or a time-out comes back
 * as an AgeVerificationResult. IsEligibleAsync and CheckAgeAsync both go through
 * CheckAgeInternalAsync, which starts the request and limits the wait, while Hear turns the
 * outcome into a result. Remember keeps the last result together with the eligibility drawn from
 * it, and these two fields are the state that the calls share. A first eligibility question
 * therefore costs a full request, and later ones are answered from memory.
 */
namespace Oravine.Game.Home.Consent.Age;

/// <summary>How long a check may take; 0 or less means ten seconds.</summary>
public sealed record AgeVerificationConfig(int TimeoutInMilliseconds);

/// <summary>Turns the platform's answers, failures and silence into results. Nothing here throws.</summary>
public interface IAgeVerificationProvider
{
    /// <summary>Whether the platform has a status for this player at all.</summary>
    Task<(bool Eligible, AgeVerificationError? Error)> IsEligibleAsync();

    Task<AgeVerificationResult> CheckAgeAsync(bool useCached);
}

/// <summary>Asks the age signals of the platform, and remembers their last report.</summary>
public sealed class AndroidAgeVerificationProvider(
    IAgePlatform platform, AgeVerificationConfig config, Action<string> logger, Action<string>? errorLogger = null) : IAgeVerificationProvider
{
    private const int DefaultTimeoutMs = 10000;

    /// <summary>
    /// Null until a result has been remembered. Remember sets it together with _cachedAgeResult, so
    /// the two describe the same result.
    /// </summary>
    private bool? _cachedEligibility;
    private AgeVerificationResult? _cachedAgeResult;

    public AgeVerificationConfig Config => config;

    public async Task<(bool Eligible, AgeVerificationError? Error)> IsEligibleAsync()
    {
        // This answer is not cached, so the platform is asked again whether it has signals on the
        // next call.
        if (!platform.HasAgeSignals)
            return (false, new($"User not on Android Platform, user platform: {Environment.OSVersion.Platform}"));

        Info("Checking eligibility");
        if (_cachedEligibility is { } known)
        {
            Info($"IsEligibleAsync: Returning cached eligibility = {known}");
            return (known, _cachedAgeResult?.Error);
        }

        Info("IsEligibleAsync: Performing initial age check to determine eligibility...");
        // Hear does not remember a time-out, a null answer or a request that could not begin, so
        // it is done here. Such a result counts as not eligible, and later calls get that answer
        // without a new request until another report is remembered.
        var result = Remember(await CheckAgeInternalAsync());
        Info($"IsEligibleAsync: Cached eligibility = {_cachedEligibility} (Status: {result.Status})");
        return (_cachedEligibility == true, result.Error);
    }

    /// <summary>
    /// With useCached the last remembered result is returned whatever it was, a failure included.
    /// Without it the platform is asked again, and its report replaces the remembered one.
    /// </summary>
    public async Task<AgeVerificationResult> CheckAgeAsync(bool useCached)
    {
        if (!platform.HasAgeSignals)
        {
            Info("Not on Android platform, returning fallback result");
            return Failure(new("User not on Android Platform"), AgeVerificationStatus.NotPrompted);
        }

        if (useCached && _cachedAgeResult != null)
        {
            Info("CheckAgeAsync: Returning cached result");
            return _cachedAgeResult;
        }

        if (useCached)
            Info("CheckAgeAsync: useCached=true but no cached result available, performing fresh check");
        return await CheckAgeInternalAsync();
    }

    /// <summary>
    /// Wraps the error in a platform answer without a user status, which is why Remember reads a
    /// failure as not eligible.
    /// </summary>
    private static AgeVerificationResult Failure(AgeVerificationError error, AgeVerificationStatus status = AgeVerificationStatus.Error) =>
        new() { Status = status, Error = error, PlatformAgeInfo = new AndroidAgeSignalsResultWrapper(AgeVerificationError: error) };

    private async Task<AgeVerificationResult> CheckAgeInternalAsync()
    {
        var timeoutMs = config.TimeoutInMilliseconds > 0 ? config.TimeoutInMilliseconds : DefaultTimeoutMs;
        Info($"Starting check with timeout: {timeoutMs}ms");
        try
        {
            // A report that comes after the time-out is still remembered.
            var report = Hear(platform.CheckAgeSignals());
            // The limit is passed in seconds, and dividing by 1000.0 keeps fractions: 1500 ms
            // become 1.5. The time-out ends only the wait, not the request.
            if (await report.EndsWithin(timeoutMs / 1000.0))
                return await report;

            Error($"Age verification check timed out after {timeoutMs}ms");
            return Failure(new("Age verification check timed out"));
        }
        catch (Exception e)
        {
            // Hear turns failures of the task into results itself, so this mainly catches a
            // CheckAgeSignals that throws before it returns a task.
            Error($"Check failed: {e.Message}");
            return Failure(new(e.Message));
        }
    }

    /// <summary>
    /// Runs on its own after a time-out, so a late report still reaches Remember and can turn the
    /// cached eligibility from false to true. A null answer becomes an error and leaves the memory
    /// as it was.
    /// </summary>
    private async Task<AgeVerificationResult> Hear(Task<AndroidAgeSignalsResultWrapper?> check)
    {
        try
        {
            if (await check is { } signals)
                return Remember(ReadSuccess(signals));

            Error("Result is null in onSuccess callback");
            return Failure(new("Null result from age verification API"));
        }
        catch (Exception e)
        {
            return Remember(ReadFailure(e));
        }
    }

    private AgeVerificationResult ReadSuccess(AndroidAgeSignalsResultWrapper signals)
    {
        Info(signals.UserStatus == null ? "User status is null, we are not in the jurisdiction" : $"UserStatus retrieved: {signals.UserStatus}");
        if (signals.AgeLower is { } lower)
            Info($"AgeLower retrieved: {lower}");
        if (signals.AgeUpper is { } upper)
            Info($"AgeUpper retrieved: {upper}");

        // The platform's numbers differ from those of AgeVerificationStatus: 0 here is
        // AdultVerified, whose own value is 1, so a cast would be wrong. Null and other numbers
        // become Other, and the raw status stays readable in PlatformAgeInfo.
        var status = signals.UserStatus switch
        {
            0 => AgeVerificationStatus.AdultVerified,
            1 => AgeVerificationStatus.GuardianMinorVerified,
            _ => AgeVerificationStatus.Other,
        };
        Info($"Setting task result successfully, status: {status}, age range: {signals.AgeLower}-{signals.AgeUpper}");
        return new() { Status = status, PlatformAgeInfo = signals, AgeLower = signals.AgeLower, AgeUpper = signals.AgeUpper };
    }

    private AgeVerificationResult ReadFailure(Exception failure)
    {
        // The named code serves the log, while the raw one goes into the result. A code of -3 is
        // logged as NetworkError; an undefined -50 is logged as Unknown but still reported as -50.
        // Other exceptions carry int.MinValue.
        var (code, rawCode) = (AndroidAgeSignalsErrorCode.Unknown, int.MinValue);
        if (failure is AgeSignalsException own)
        {
            rawCode = own.ErrorCode;
            if (Enum.IsDefined((AndroidAgeSignalsErrorCode)rawCode))
                code = (AndroidAgeSignalsErrorCode)rawCode;
            else
                Info($"Unrecognized error code: {rawCode}, using Unknown");
            Info($"AgeSignalsException error code: {code} ({rawCode})");
        }

        Error($"Task failed with message: {failure.Message}, error code: {code}");
        return Failure(new(failure.Message, rawCode, IsApiError: true));
    }

    private AgeVerificationResult Remember(AgeVerificationResult result)
    {
        // A player is eligible when the platform gave a status, whichever it is.
        _cachedEligibility = result.PlatformAgeInfo is AndroidAgeSignalsResultWrapper { UserStatus: not null };
        return _cachedAgeResult = result;
    }

    private void Info(string message) => logger($"[AgeVerification] {message}");

    private void Error(string message) => (errorLogger ?? logger)($"[AgeVerification] {message}");
}
