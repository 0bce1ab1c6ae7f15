namespace Oravine.Engine.Storage;

/// <summary>Small values kept from one run to the next, by key. Main thread only.</summary>
public interface IPreferences
{
    bool Has(string key);

    string GetText(string key, string fallback = "");

    int GetInt(string key, int fallback = 0);

    long GetLong(string key, long fallback = 0);

    float GetFloat(string key, float fallback = 0);

    bool GetBool(string key, bool fallback = false);

    void Set(string key, string value);

    void Set(string key, int value);

    void Set(string key, long value);

    void Set(string key, float value);

    void Set(string key, bool value);

    void Delete(string key);

    void DeleteAll();

    /// <summary>Has the values written in the background as they are when the frame ends; costs nothing when none has changed.</summary>
    void Flush();

    /// <summary>Ends when all that this frame saves, here and in other files, is on the disk; false when the disk refused it.</summary>
    Task<bool> WhenWritten();
}
