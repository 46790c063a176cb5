namespace ConfigData;

/// <summary>Every text that the player reads, by its key, in the twelve languages of the game.</summary>
public class Language : Table<Language, string, Language.Data>
{
    public class Data : Row
    {
        public string? Key;
        public string? EN;
        public string? FR;
        public string? JA;
        public string? ZH;
        public string? TW;
        public string? KO;
        public string? ID;
        public string? DE;
        public string? ES;
        public string? IT;
        public string? PT;
        public string? RU;
    }
}
