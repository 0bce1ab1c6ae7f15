namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>A catalogue of tutorial ids for those who author canvases. The running game does not read it.</summary>
public sealed class TutorialIdLookUp
{
    /// <summary>The first place may stay empty: it stands for "no id".</summary>
    public List<string> TutorialIds { get; set; } = [];

    /// <summary>The ids whose canvases are downloaded.</summary>
    public List<string> RemoteIds { get; set; } = [];

    public void Initialize() => TutorialIds = [""];

    public void SaveIdToFile(string? id)
    {
        if (string.IsNullOrEmpty(id) || IsIdExist(WithoutSpaces(id)))
            return;
        TutorialIds.Add(WithoutSpaces(id));
        SaveAsset();
    }

    public bool IsIdExist(string? id) => !string.IsNullOrEmpty(id) && TutorialIds.Contains(id);

    /// <summary>False when the new id is empty or taken.</summary>
    public bool TryOverrideId(string? id, string overridenId)
    {
        if (string.IsNullOrEmpty(id) || IsIdExist(WithoutSpaces(id)))
            return false;
        if (TutorialIds.IndexOf(overridenId) is >= 0 and var place)
            TutorialIds[place] = WithoutSpaces(id);
        SaveAsset();
        return true;
    }

    public void DeleteId(string id)
    {
        TutorialIds.Remove(id);
        UnMarkTutorialIdAsRemote(id);
    }

    public bool IsTutorialIdRemote(string id) => RemoteIds.Contains(id);

    public void MarkTutorialIdAsRemote(string id)
    {
        RemoteIds.Add(id);
        SaveAsset();
    }

    public void UnMarkTutorialIdAsRemote(string id)
    {
        RemoteIds.Remove(id);
        SaveAsset();
    }

    private static string WithoutSpaces(string id) => string.Concat(id.Where(letter => !char.IsWhiteSpace(letter)));

    private void SaveAsset() => TrimEmptySlotsExceptFirstOne();

    private void TrimEmptySlotsExceptFirstOne()
    {
        TutorialIds = [.. TutorialIds.Where((id, place) => place == 0 || id != "")];
        RemoteIds.RemoveAll(id => !IsIdExist(id));
    }
}
