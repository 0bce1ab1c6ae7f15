namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>A row of checks that ends with the first one to fail.</summary>
public interface ISingleFailureValidationSequence
{
    /// <summary>A check that throws has failed too.</summary>
    ISingleFailureValidationSequence ValidateThat(Func<bool>? condition, string errorText);

    ISingleFailureValidationSequence ValidateCustom<T>(Func<T>? dataAccessor, Action<T, ISingleFailureValidationSequence>? validationAction);
}

/// <summary>Runs one row of checks at a time.</summary>
public sealed class SingleFailureValidationBuilder
{
    private readonly Sequence _sequence = new();

    public ISingleFailureValidationSequence Start()
    {
        (_sequence.IsValid, _sequence.Error) = (true, "");
        return _sequence;
    }

    public (bool IsValid, string Error) GetValidationResult() => (_sequence.IsValid, _sequence.Error);

    private sealed class Sequence : ISingleFailureValidationSequence
    {
        public bool IsValid { get; set; } = true;

        public string Error { get; set; } = "";

        public ISingleFailureValidationSequence ValidateThat(Func<bool>? condition, string errorText)
        {
            if (!IsValid || condition == null)
                return this;

            try
            {
                if (!condition())
                    Fail(errorText);
            }
            catch (Exception failure)
            {
                Fail($"Exception: {failure.Message} in condition with error: {errorText}");
            }

            return this;
        }

        public ISingleFailureValidationSequence ValidateCustom<T>(Func<T>? dataAccessor, Action<T, ISingleFailureValidationSequence>? validationAction)
        {
            if (!IsValid || dataAccessor == null || validationAction == null)
                return this;

            try
            {
                validationAction(dataAccessor(), this);
            }
            catch (Exception failure)
            {
                Fail($"Exception: {failure.Message} while invoking {validationAction.Method.Name}");
            }

            return this;
        }

        private void Fail(string error) => (IsValid, Error) = (false, error);
    }
}
