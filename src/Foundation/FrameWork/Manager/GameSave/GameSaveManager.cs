using Newtonsoft.Json;
using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// Owns the player's save records while the game runs: one of each class, shared with the data managers. Records come from the
/// local files or as defaults, go back to the files together every few seconds, and are merged with the cloud's copies.
/// </summary>
public sealed partial class GameSaveManager : SingletonObject<GameSaveManager>
{
    /// <summary>The lowest sequence of a record that somebody has played: 1 stands for a new one.</summary>
    internal const int FirstPlayedSequence = 2;

    /// <summary>The name of a user who has never been signed in.</summary>
    public const string Nobody = "default";

    static Type[]? cachedSaveDataTypes;

    readonly Dictionary<Type, IStorageObject> dataByTypes = [];

    // Classes that had to start anew although the user had other saves: their file was unreadable, so the cloud's copy wins.
    readonly HashSet<Type> lostTypes = [];

    string currentUserId = "";

    // The cloud has changed records during a battle, and the managers hear of it afterwards.
    bool hasNewContent;

    // Rises with each load: what the cloud answers to an earlier game comes too late.
    int loadCount;

    public bool IsReadyForWrites { get; private set; }

    /// <summary>A merge with the cloud has been committed for this user.</summary>
    public bool CloudReady { get; private set; }

    /// <summary>There were no saves on this device: the records are defaults until the cloud has been asked.</summary>
    public bool UsedDefaults { get; private set; }

    public event Action? OnCloudDataMerged;

    /// <summary>
    /// The id of the user whose game is on the screen, and with the next start again. Another one may be signed in until a merge with his cloud has
    /// changed that.
    /// </summary>
    public static string CurrentUserId
    {
        get => Preferences.GetText(PlayerKeys.UserId, Nobody);
        set => Preferences.SetText(PlayerKeys.UserId, value);
    }

    /// <summary>
    /// To be set before the server is asked to delete the user, and taken back when it says that it hasn't. Without an answer, or when the game
    /// dies before it, the next merge with the cloud tells: whoever is signed in as somebody else then is gone, as he wanted it, and nothing of him
    /// is brought back.
    /// </summary>
    public static bool AwaitsDeletion
    {
        get => Preferences.Has(PlayerKeys.Deletion) && Preferences.GetText(PlayerKeys.Deletion) == CurrentUserId;
        set
        {
            if (value) Preferences.SetText(PlayerKeys.Deletion, CurrentUserId);
            else Preferences.Delete(PlayerKeys.Deletion);
            Preferences.Save();
        }
    }

    public IAccountService? AccountService => ServiceLocator.TryGet(out IAccountService? service) ? service : null;

    /// <summary>The record classes: all that are marked as storable, without the backend's own.</summary>
    public static Type[] GetSaveDataTypes() => cachedSaveDataTypes ??=
    [
        .. typeof(GameSaveManager).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsDefined(typeof(StorageObjectAttribute), false)
            && !type.FullName!.StartsWith("Quelto.Norvek", StringComparison.Ordinal)),
    ];

    /// <summary>Loads the records of the last user, before any data manager reads its own.</summary>
    public void InitLocal()
    {
        loadCount++;
        IsReadyForWrites = CloudReady = UsedDefaults = _inBattle = hasNewContent = false;
        dataByTypes.Clear();
        ForgetChanges();
        lostTypes.Clear();
        ClearPendingCloudMerge();
        Subscribe(false);
        Subscribe(true);
        FindUser();
        DLog.Log("[GameSaveManager] InitLocal: userId=" + currentUserId);
        FindOpenPurses(currentUserId);
        LoadRecords();
        EnsureAllTypesPresent(GetSaveDataTypes(), dataByTypes);
        TakeGameChange();
        IsReadyForWrites = true;
        StartLocalSaveTick();
        // A manager that looked too early holds a record that nobody owns.
        SingletonMgrBase.RefreshAllSaveData();
    }

    /// <summary>
    /// Finds out whose saves the next <see cref="InitLocal"/> loads, and brings them to their place where a killed game has left them elsewhere.
    /// </summary>
    public string FindUser()
    {
        currentUserId = Preferences.GetText(PlayerKeys.UserId);
        LocalSaveService.FinishDeletions();
        // A game that was killed while somebody signed in for the first time may have left his saves where they were.
        if (!LocalSaveService.HasLocalData(currentUserId) && LocalSaveService.HasLocalData("")) LocalSaveService.MigrateUserDir("", currentUserId);
        // The preferences may be lost, but not the saves.
        if (currentUserId == "" && !LocalSaveService.HasLocalData("") && LocalSaveService.FindOnlyUser() is { } only)
            Preferences.SetText(PlayerKeys.UserId, currentUserId = only);
        return currentUserId;
    }

    /// <summary>Always answers at once: from memory, from the file, or with a new default.</summary>
    public Task<T> GetData<T>() where T : class, IStorageObject, new()
    {
        if (!dataByTypes.TryGetValue(typeof(T), out IStorageObject? record)) dataByTypes[typeof(T)] = record = LoadEarly(typeof(T));
        return Task.FromResult((T)record);
    }

    /// <summary>
    /// Somebody asks before <see cref="InitLocal"/>. Files that the key doesn't open stay as they are until the player has said that he begins
    /// anew.
    /// </summary>
    IStorageObject LoadEarly(Type type) =>
        LocalSaveService.IsLocked(currentUserId) ? NewDefault(type) : LocalSaveService.LoadFromLocal(currentUserId, type) ?? CreateDefaultInstance(type);

    /// <summary>Whoever signs in first takes the saves of this user along, also when the preferences have lost his name.</summary>
    public static void DisownSaves(string userId)
    {
        string last = Preferences.GetText(PlayerKeys.UserId);
        if (last != "" && last != userId) return;
        LocalSaveService.MigrateUserDir(userId, Nobody);
        Preferences.Delete(PlayerKeys.UserId);
        Preferences.Save();
    }

    /// <summary>Goes over to another user's records. The first sign-in takes the saves made before it along.</summary>
    public void SwitchLocalUser(string newUserId)
    {
        if (IsReadyForWrites) WriteAll();
        bool isPullPending = UsedDefaults;
        if (currentUserId == "" && newUserId != "")
        {
            DLog.Log("[GameSaveManager] 首次认证，迁移 default 目录到真实 userId");
            bool hasOwnSaves = LocalSaveService.HasLocalData(newUserId);
            isPullPending &= !hasOwnSaves;
            // First the name, then the folder: the next start finds the saves in either place.
            Preferences.SetText(PlayerKeys.UserId, newUserId);
            Preferences.Save();
            LocalSaveService.MigrateUserDir(currentUserId, newUserId);
            // The running game's saves lie there now, and what it goes on to earn belongs to them.
            if (!hasOwnSaves) currentUserId = newUserId;
        }
        // Where the same game goes on, its records stay the objects that they are: screens and managers have them in hand, and would change what nobody saves.
        bool goesOn = currentUserId == newUserId && !dataByTypes.Values.Any(static record => record.IsDeleted);
        // Nothing has changed yet: when the files can't be read now, this throws, and the game that runs goes on.
        Dictionary<Type, IStorageObject>? files = !goesOn && LocalSaveService.HasLocalData(newUserId)
            ? LocalSaveService.LoadAllFromLocal(newUserId, GetSaveDataTypes())
            : null;
        FindOpenPurses(newUserId);
        ForgetChanges();
        if (!goesOn)
        {
            playedHere = NoGame;
            dataByTypes.Clear();
            lostTypes.Clear();
            SingletonMgrBase.RefreshAllSaveData();
        }
        ClearPendingCloudMerge();
        IsReadyForWrites = CloudReady = false;
        StopCloudDirtyFlushTick();
        currentUserId = newUserId;
        UsedDefaults = isPullPending;
        if (isPullPending) Preferences.SetText(PlayerKeys.FirstPull, newUserId);
        if (files != null) TakeFiles(files);
        EnsureAllTypesPresent(GetSaveDataTypes(), dataByTypes);
        IsReadyForWrites = true;
    }

    /// <summary>Sets times in the future back to now. To be called when records have been loaded, before anybody reckons with their times.</summary>
    public void SetBackStamps(DateTime now, long seconds)
    {
        foreach (IStorageObject record in dataByTypes.Values) (record as IHasStamps)?.SetBackStamps(now, seconds);
    }

    /// <summary>Writes everything and refuses further writes until the next <see cref="InitLocal"/>.</summary>
    public void ResetForAccountSwitch()
    {
        FlushAllToLocal();
        Close();
    }

    public override void Destroy()
    {
        FlushAllToLocal();
        _ = FlushAllToCloud();
        Close();
        Subscribe(false);
        base.Destroy();
    }

    public IStorageObject CreateDefaultInstance(Type type)
    {
        IStorageObject record = NewDefault(type);
        LocalSaveService.SaveDefaultBaseline(currentUserId, type, ComparisonText(record));
        return record;
    }

    public void CreateDefaults(IEnumerable<Type> types) => EnsureAllTypesPresent(types, dataByTypes);

    public void EnsureAllTypesPresent(IEnumerable<Type> types, Dictionary<Type, IStorageObject> records)
    {
        foreach (Type type in types)
            if (!records.ContainsKey(type)) records[type] = CreateDefaultInstance(type);
    }

    /// <summary>From here to the battle's end the records stay those with which it began.</summary>
    public void BeginBattle() => _inBattle = true;

    public void OnBattleInited(object[] args) => BeginBattle();

    public void OnBattleEnd(object[] args)
    {
        _inBattle = false;
        TryCommitPendingCloudMerge();
        if (hasNewContent) TellOfNewContent(false);
    }

    /// <summary>The cloud has put other content into the records: numbers made from them are old. A battle isn't disturbed by it.</summary>
    /// <param name="isGift">Support has changed something. Other devices would undo it if it didn't count.</param>
    public void TellOfNewContent(bool isGift)
    {
        if (isGift) CountGift();
        hasNewContent = _inBattle;
        if (!_inBattle) MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
    }

    void LoadRecords()
    {
        if (LocalSaveService.HasLocalData(currentUserId))
        {
            DLog.Log("[GameSaveManager] 从 LocalSaves 加载本地存档");
            TakeFiles(LocalSaveService.LoadAllFromLocal(currentUserId, GetSaveDataTypes()));
            // A first pull that never came through left only defaults in these files.
            UsedDefaults = Preferences.Has(PlayerKeys.FirstPull) && Preferences.GetText(PlayerKeys.FirstPull) == currentUserId;
            // Where none can be read, it is as if there were none.
            if (dataByTypes.Count > 0) return;
        }
        if (Preferences.Has(PlayerKeys.Synced))
        {
            DLog.Log("[GameSaveManager] 本地无数据，使用默认值，需要阻塞等待云端拉取");
            UsedDefaults = true;
        }
        else
        {
            DLog.Log("[GameSaveManager] 旧存档从偏好设置迁移到 LocalSaves");
            UsedDefaults = MigrateFromLegacyPreferences(currentUserId, GetSaveDataTypes()) == 0;
            if (UsedDefaults) DLog.Log("[GameSaveManager] 偏好设置中没有旧存档（新安装或重装），按无本地数据处理");
        }
        if (UsedDefaults) Preferences.SetText(PlayerKeys.FirstPull, currentUserId);
    }

    void TakeFiles(Dictionary<Type, IStorageObject> files)
    {
        foreach ((Type type, IStorageObject record) in files) dataByTypes[type] = record;
        foreach (Type type in GetSaveDataTypes())
            if (!dataByTypes.ContainsKey(type)) lostTypes.Add(type);
    }

    /// <summary>Older releases kept their saves as JSON texts in the preferences.</summary>
    int MigrateFromLegacyPreferences(string userId, Type[] types)
    {
        Dictionary<Type, IStorageObject> found = [];
        foreach (Type type in types)
        {
            if (!Preferences.Has(type.Name)) continue;
            try
            {
                if (JsonConvert.DeserializeObject(Preferences.GetText(type.Name), type) is not IStorageObject record) continue;
                record.Sequence = FirstPlayedSequence;
                dataByTypes[type] = found[type] = record;
            }
            catch (JsonException exception)
            {
                DLog.LogError($"[GameSaveManager] 迁移 {type.Name} 失败: {exception.Message}");
            }
        }
        LocalSaveService.SaveAllToLocal(userId, found);
        Preferences.SetInt(PlayerKeys.Synced, 1);
        Preferences.Save();
        return found.Count;
    }

    void Close()
    {
        LocalSaveService.Finish();
        IsReadyForWrites = CloudReady = false;
        StopLocalSaveTick();
        StopCloudDirtyFlushTick();
        ForgetChanges();
        dataByTypes.Clear();
        ClearPendingCloudMerge();
    }

    void Subscribe(bool on)
    {
        Action<int, GlobalReceiver> change = on ? MessageCenter.Register : MessageCenter.UnRegister;
        change(MessageConst.BattleInited, OnBattleInited);
        change(MessageConst.BattleGetReward, OnBattleGetReward);
        change(MessageConst.BattleEnd, OnBattleEnd);
    }

    static IStorageObject NewDefault(Type type)
    {
        IStorageObject record = (IStorageObject)Activator.CreateInstance(type)!;
        record.Sequence = 1;
        record.OnLoaded();
        return record;
    }

    static string ComparisonText(IStorageObject record) => JsonConvert.SerializeObject(record, SaveJson.ForComparison);
}
