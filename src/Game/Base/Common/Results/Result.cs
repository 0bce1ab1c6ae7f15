using System.Globalization;

namespace Oravine.Game.Base.Common.Results;

/// <summary>How an operation ended, for those that tell of a failure instead of throwing. It remembers whether anybody has looked.</summary>
public class Result
{
    private static readonly Lock LockObj = new();
    private static List<Result> _createdResults = [];

    private readonly ErrorInfo? _errorInfo;
    private readonly string? _stackTrace;

    /// <param name="errorInfo">Null for a success.</param>
    protected Result(ErrorInfo? errorInfo)
    {
        _errorInfo = errorInfo;
        if (TrackAllResults)
        {
            _stackTrace = Environment.StackTrace;
            lock (LockObj)
                _createdResults.Add(this);
        }

        if (errorInfo != null)
            AnyError?.Invoke(this, new(this));
    }

    /// <summary>Told by <see cref="DrainTrackedResults"/> of each failure at which nobody has looked.</summary>
    public static event EventHandler<UncheckedErrorEventArgs>? UncheckedError;

    /// <summary>A failed result was made.</summary>
    public static event EventHandler<ResultEventArgs>? AnyError;

    /// <summary>Keeps all results from now on, to find failures that are ignored.</summary>
    public static bool TrackAllResults { get; set; }

    public bool IsSuccessful => Check(PeekSuccessful());

    public ErrorInfo? ErrorInfo => Check(_errorInfo);

    /// <summary>For a failure only.</summary>
    public object? ErrorValue => Check(_errorInfo!.Error);

    public bool IsErrorChecked { get; private set; }

    public static Result Success() => new(null);

    public static Result Error(object? error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo(error, message, innerError, exception));

    public static Result Error(ErrorInfo errorInfo) => new(errorInfo);

    /// <summary>The results since the last call.</summary>
    public static List<Result> DrainTrackedResults()
    {
        List<Result> drained;
        lock (LockObj)
            (drained, _createdResults) = (_createdResults, []);

        foreach (var result in drained.Where(result => !result.PeekSuccessful() && !result.IsErrorChecked))
            UncheckedError?.Invoke(result, new(result, result._stackTrace));
        return drained;
    }

    /// <summary>The outcome, without having looked.</summary>
    public bool PeekSuccessful() => _errorInfo == null;

    public Result ResetErrorCheck()
    {
        IsErrorChecked = false;
        return this;
    }

    /// <summary>Whoever calls it doesn't care how the operation ended.</summary>
    public void DiscardErrors() => PreventUncheckedError();

    public void PreventUncheckedError() => IsErrorChecked = true;

    public override string ToString() => _errorInfo == null ? "Success" : $"Error: {_errorInfo}";

    protected T Check<T>(T outcome)
    {
        IsErrorChecked = true;
        return outcome;
    }
}

/// <inheritdoc/>
public class Result<TError> : Result
{
    private readonly ErrorInfo<TError>? _error;

    protected Result(ErrorInfo<TError>? error) : base(error) => _error = error;

    public new ErrorInfo<TError>? ErrorInfo => Check(_error);

    /// <inheritdoc cref="Result.ErrorValue"/>
    public new TError ErrorValue => Check(_error!.Error);

    public static new Result<TError> Success() => new(null);

    public static Result<TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo<TError>(error, errorMessage, innerError, exception));

    public static Result<TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    public new Result<TError> ResetErrorCheck() => (Result<TError>)base.ResetErrorCheck();
}

/// <summary>The same with a value after a success.</summary>
public sealed class Result<TSuccess, TError> : Result<TError>
{
    private Result(TSuccess? value, ErrorInfo<TError>? error) : base(error) => SuccessValue = value;

    /// <summary>Reading it isn't looking at the outcome.</summary>
    public TSuccess? SuccessValue { get; }

    public static Result<TSuccess, TError> Success(TSuccess value) => new(value, null);

    public static new Result<TSuccess, TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(default, new ErrorInfo<TError>(error, errorMessage, innerError, exception));

    public static new Result<TSuccess, TError> Error(ErrorInfo<TError> errorInfo) => new(default, errorInfo);

    public TSuccess? GetValueOrDefaultOnError() => IsSuccessful ? SuccessValue : default;

    public new Result<TSuccess, TError> ResetErrorCheck() => (Result<TSuccess, TError>)base.ResetErrorCheck();

    public override string ToString() => PeekSuccessful() ? string.Create(CultureInfo.InvariantCulture, $"Success: {SuccessValue}") : base.ToString();
}

public class ResultEventArgs(Result result) : EventArgs
{
    public Result Result { get; } = result;
}

/// <param name="stackTrace">Where the result was made.</param>
public sealed class UncheckedErrorEventArgs(Result result, string? stackTrace) : ResultEventArgs(result)
{
    public string? StackTrace { get; } = stackTrace;

    public override string ToString() => $"[Result: {Result}, Stack trace on creation: \n{StackTrace}]";
}

public static class ResultHelper
{
    /// <summary>For those who start an operation and don't care how it ends.</summary>
    public static T DropErrors<T>(this T result) where T : Result?
    {
        result?.PreventUncheckedError();
        return result;
    }
}
