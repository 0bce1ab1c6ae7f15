using Reports = System.Collections.Generic.OrderedDictionary<string, Oravine.Game.Base.Analytics.InHouse.ReportItem>;

namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>The waiting reports by their ids, in three categories; a category decides only in which request a report travels.</summary>
public sealed class ReportList
{
    private static readonly string[] UnsecuredEvents = ["app_loaded", "registration_end_client", "registration_started_client"];

    private readonly Reports _legacy = [];
    private readonly Reports _secure = [];
    private readonly Reports _insecure = [];

    public int Count => _legacy.Count + _secure.Count + _insecure.Count;

    public IEnumerable<KeyValuePair<string, ReportItem>> Secure => _secure;

    public IEnumerable<KeyValuePair<string, ReportItem>> Insecure => _insecure;

    /// <summary>All reports: reading this moves the others here, behind those that were here before.</summary>
    public IEnumerable<KeyValuePair<string, ReportItem>> Legacy
    {
        get
        {
            RefreshLegacy();
            return _legacy;
        }
    }

    /// <summary>Reads what was written from <see cref="CopyTo"/>; fails on a text that is no such document.</summary>
    public static ReportList FromJsonString(string text)
    {
        var list = new ReportList();
        foreach (var (guid, item) in Json.Read<Reports>(text) ?? [])
            list.Add(guid, item is { MessageJSON: not null } ? item : throw new InvalidDataException($"Report {guid} has no message"));
        return list;
    }

    public void Add(string guid, ReportItem item) => (UnsecuredEvents.Contains(item.EventName) ? _insecure : _secure).Add(guid, item);

    public void Remove(string guid)
    {
        _legacy.Remove(guid);
        _secure.Remove(guid);
        _insecure.Remove(guid);
    }

    public void RefreshLegacy()
    {
        Append(_legacy, _secure.Concat(_insecure));
        _secure.Clear();
        _insecure.Clear();
    }

    public void CopyTo(Reports buffer)
    {
        buffer.Clear();
        Append(buffer, _legacy.Concat(_secure).Concat(_insecure));
    }

    /// <summary>Adds the other list's reports behind its own; fails when one id stands for two different reports.</summary>
    public void UnionReportList(ReportList other)
    {
        Append(_insecure, [.. other._insecure.Except(_insecure)]);
        Append(_secure, [.. other._secure.Except(_secure)]);
        Append(_legacy, [.. other._legacy.Except(_legacy)]);
    }

    private static void Append(Reports target, IEnumerable<KeyValuePair<string, ReportItem>> reports)
    {
        foreach (var (guid, item) in reports)
            target.Add(guid, item);
    }
}
