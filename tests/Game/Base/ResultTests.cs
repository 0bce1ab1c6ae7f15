/*
 * Checks how a failed Result prints itself with its inner error, and which ways of reading it
 * count as having looked at the error.
 */
using Oravine.Game.Base.Common.Results;

namespace Oravine.Game.Tests.Base;

public sealed class ResultTests
{
    [Fact]
    public void A_failure_tells_its_cause_and_remembers_whether_anybody_looked()
    {
        var inner = Result<DayOfWeek>.Error(DayOfWeek.Friday);
        var failed = Result<string, DayOfWeek>.Error(DayOfWeek.Sunday, null, inner.ErrorInfo);
        Assert.Equal("Error: Error=Sunday, Message=Sunday.  Inner Error: \nError=Friday, Message=Friday.", $"{failed}");
        Assert.Equal((null, false), (failed.SuccessValue, failed.IsErrorChecked));
        // Tuple items are evaluated from left to right, so the value is fetched before the mark is
        // read. SuccessValue above leaves the mark unset.
        Assert.Equal((null, true), (failed.GetValueOrDefaultOnError(), failed.IsErrorChecked));
        Assert.Equal((true, false, DayOfWeek.Sunday), (ReferenceEquals(failed, failed.ResetErrorCheck()), failed.IsErrorChecked, failed.ErrorValue));
        Assert.Equal("Success: 1.5", $"{Result<double, DayOfWeek>.Success(1.5)}");
        Assert.Equal("Friday", Result.Error(null, null, inner.ErrorInfo).ErrorInfo!.Message);
    }
}
