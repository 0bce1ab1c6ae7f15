namespace Oravine.Game.Base.Foundation;

/// <summary>Texts in the preferences, for any thread.</summary>
public interface ILocalData
{
    Task<string> Get(string key, string defaultValue);

    /// <summary>Stores the text and has it written.</summary>
    Task Set(string key, string value);
}

public sealed class PreferencesLocalData(IMainThreadDispatcher mainThread) : ILocalData
{
    public Task<string> Get(string key, string defaultValue) =>
        OnMainThread(() => Preferences.Current.GetText(key, defaultValue));

    public Task Set(string key, string value) => OnMainThread(() =>
    {
        Preferences.Current.Set(key, value);
        Preferences.Current.Flush();
        return true;
    });

    // The caller's task ends whatever happens, with the failure if there is one; its thread goes on by itself.
    private Task<T> OnMainThread<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        mainThread.Dispatch(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        return done.Task;
    }
}
