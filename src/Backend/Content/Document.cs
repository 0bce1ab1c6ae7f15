namespace Oravine.Backend.Content;

/// <summary>A document as the ticker sees it.</summary>
internal interface IDocument : IService
{
    /// <exception cref="ContentException">It is faulty; the one read before stays.</exception>
    void Load();

    /// <inheritdoc cref="Load"/>
    void LoadIfEdited();
}

/// <summary>Something that designers write for the backend. It is checked when read, and read again when its files change.</summary>
/// <param name="name">The file <c>name.json</c> of the content folder, or a folder of that name whose files are merged.</param>
internal abstract class Document<T>(BackendOptions options, string name) : IDocument where T : class
{
    private readonly DocumentFiles _files = new(options.ContentFolder, name);
    private string? _fingerprint;
    private T? _value;

    /// <summary>The last good one.</summary>
    public T Value => _value ?? throw new InvalidOperationException($"\"{name}\" is used before the start has read it");

    public void Load() => Load(_files.Fingerprint());

    public void LoadIfEdited()
    {
        var fingerprint = _files.Fingerprint();
        if (fingerprint != _fingerprint)
            Load(fingerprint);
    }

    /// <summary>Checks the document and turns it into what the feature needs.</summary>
    protected abstract T Read(Member root);

    private void Load(string fingerprint)
    {
        // Taken first, so that a bad edit is reported once and an edit during the reading is not missed.
        _fingerprint = fingerprint;
        var root = _files.Read();
        options.EditContent?.Invoke(name, root.Object());
        var value = Read(root);
        PrizeCheck.Check(root);
        _value = value;
    }
}
