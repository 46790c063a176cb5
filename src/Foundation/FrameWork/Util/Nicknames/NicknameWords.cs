/*
 * Holds the word lists from which RandomNameUtils.GenerateLocalizedGamerTag builds nicknames:
 * words to stand before a first name and words to follow it. Both tables are looked up by the same
 * locale code, each on its own, and a code that is missing takes the en_US words. This happens for
 * id_ID and it, which RandomNameUtils knows as locales but which have no rows here. The en_US row
 * must therefore stay in both tables, or those lookups would throw. The tables are shared and
 * handed out without copying, so readers must not change them.
 */
namespace FrameWork;

/// <summary>The words that make a first name sound like a player's, by the locale of the names.</summary>
static class NicknameWords
{
    /// <summary>
    /// Keys must match the locale codes in RandomNameUtils to the letter, case included. Words
    /// carry no space at either end, because the caller chooses the joint: "Dark" and Anna become
    /// DarkAnna or Dark Anna, a Japanese pair can get の between its parts, and a Chinese one an
    /// underscore. In the English, German and Brazilian rows a word can also stand without any
    /// name, as in xX_Dark_Xx. An empty row would not fall back to English, as only a missing key
    /// does. Traditional Chinese uses the zh_CN row too.
    /// </summary>
    public static readonly Dictionary<string, string[]> Prefixes = new()
    {
        ["en_US"] =
        [
            "Dark", "Crazy", "Holy", "Shadow", "Toxic", "Silent", "Super", "Mega", "Captain", "Doctor", "Epic", "Legendary", "Savage", "Deadly",
            "Ghost", "Phantom", "Cyber", "Neon", "Atomic", "Cosmic", "Iron", "Steel", "Golden", "Silver", "Bronze", "Rapid", "Swift", "Sneaky",
            "Stealth", "Mystic", "Arcane", "Infernal", "Frost", "Thunder", "Storm", "Venom", "Viper", "Dragon", "Phoenix", "Titan", "Giant", "Dwarf",
            "Elf", "Orc", "Demon", "Angel", "Divine", "Cursed", "Broken", "Lost",
        ],
        ["en_GB"] =
        [
            "Sir", "Lord", "Bloody", "Proper", "Ginger", "Cheeky", "Mighty", "Royal", "Jolly", "Grumpy", "Soggy", "Foggy", "Posh", "Dapper", "Brave",
            "Noble", "Humble", "Gentle", "Wicked", "Brilliant", "Cracking", "Smashing", "Knackered", "Barmy", "Daft", "Gallant", "Loyal", "Merry",
            "Nimble", "Plucky", "Quiet", "Rusty", "Sly", "Sturdy", "Tidy", "Witty", "Windy", "Rainy", "Misty", "Mossy", "Northern", "Southern",
            "Western", "Eastern", "Old", "Young", "Little", "Great", "Lucky", "Grand",
        ],
        ["de"] =
        [
            "Der", "Das", "Ein", "Super", "Mega", "Ultra", "Wilder", "Dunkler", "Roter", "Blauer", "Schwarzer", "Weißer", "Goldener", "Silberner",
            "Eiserner", "Schneller", "Stiller", "Lauter", "Großer", "Kleiner", "Starker", "Schlauer", "Mutiger", "Frecher", "Finsterer", "Heiliger",
            "Ewiger", "Eisiger", "Feuriger", "Giftiger", "Flinker", "Grimmiger", "Edler", "Treuer", "Alter", "Junger", "Letzter", "Erster", "Böser",
            "Lieber", "Müder", "Kühner", "Rauer", "Sanfter", "Scharfer", "Turbo", "Geister", "Schatten", "Donner", "Sturm",
        ],
        ["ja"] =
        [
            "漆黒", "聖なる", "雷鳴", "疾風", "幻影", "無敵", "紅蓮", "蒼天", "白銀", "黄金", "暗黒", "永遠", "伝説", "孤高", "最強", "灼熱", "氷結", "烈火", "月夜", "星空", "嵐",
            "深淵", "狂乱", "静寂", "神速", "不屈", "不死", "謎", "真紅", "翡翠", "鋼", "炎", "氷", "風", "雷", "光", "闇", "夢幻", "天空", "大地", "海", "森",
            "砂漠", "火山", "夜明け", "黄昏", "幸運", "気まぐれ", "眠り", "目覚め",
        ],
        ["ko"] =
        [
            "광란의", "성스러운", "번개", "그림자", "질주하는", "침묵의", "어둠의", "빛나는", "불타는", "얼어붙은", "황금", "은빛", "강철", "전설의", "영원한", "무적의", "용감한", "외로운", "신비한", "고대의",
            "붉은", "푸른", "검은", "하얀", "폭풍의", "바람의", "불꽃의", "얼음의", "천둥의", "달빛", "별빛", "새벽의", "황혼의", "깊은", "숨은", "날쌘", "거대한", "작은", "행운의", "졸린", "배고픈",
            "웃는", "화난", "떠도는", "잠든", "깨어난", "마지막", "최초의", "최강의", "미친",
        ],
        ["zh_CN"] =
        [
            "狂暴", "幻影", "圣光", "雷霆", "暗夜", "极速", "烈焰", "寒冰", "疾风", "黄金", "白银", "钢铁", "传奇", "永恒", "无敌", "孤独", "神秘", "远古", "赤色", "苍蓝", "漆黑", "雪白", "风暴",
            "深渊", "沉默", "勇敢", "幸运", "疯狂", "冷酷", "温柔", "迷失", "觉醒", "星空", "月光", "晨曦", "黄昏", "沙漠", "森林", "火山", "海洋", "天空", "大地", "机械", "霓虹", "剧毒", "闪电",
            "不死", "不屈", "飞翔", "流浪",
        ],
        ["fr"] =
        [
            "Le", "La", "Super", "Mega", "Petit", "Grand", "Noir", "Rouge", "Bleu", "Blanc", "Doré", "Sombre", "Brave", "Fou", "Sage", "Vieux",
            "Jeune", "Dernier", "Premier", "Fier", "Rapide", "Calme", "Furieux", "Sacré", "Maudit", "Éternel", "Royal", "Sauvage", "Secret", "Géant",
            "Joyeux", "Rusé", "Loyal", "Noble", "Libre", "Perdu", "Divin", "Fatal", "Glacial", "Brûlant", "Toxique", "Fantôme", "Ombre", "Tonnerre",
            "Tempête", "Fer", "Acier", "Bois", "Bois", "Turbo",
        ],
        ["es"] =
        [
            "El", "La", "Súper", "Mega", "Gran", "Pequeño", "Negro", "Rojo", "Azul", "Blanco", "Dorado", "Oscuro", "Bravo", "Loco", "Sabio", "Viejo",
            "Joven", "Último", "Primer", "Fiero", "Veloz", "Tranquilo", "Furioso", "Sagrado", "Maldito", "Eterno", "Real", "Salvaje", "Secreto",
            "Gigante", "Alegre", "Astuto", "Leal", "Noble", "Libre", "Perdido", "Divino", "Fatal", "Helado", "Ardiente", "Tóxico", "Fantasma",
            "Sombra", "Trueno", "Tormenta", "Hierro", "Acero", "Turbo", "Feliz", "Valiente",
        ],
        ["ru"] =
        [
            "Красный", "Белый", "Супер", "Мега", "Ультра", "Дикий", "Чёрный", "Синий", "Золотой", "Серебряный", "Железный", "Стальной", "Быстрый",
            "Тихий", "Громкий", "Большой", "Маленький", "Сильный", "Хитрый", "Смелый", "Мрачный", "Святой", "Вечный", "Ледяной", "Огненный",
            "Ядовитый", "Ловкий", "Грозный", "Верный", "Старый", "Юный", "Последний", "Первый", "Злой", "Добрый", "Сонный", "Дерзкий", "Острый",
            "Турбо", "Золотой", "Серебряный", "Ночной", "Лунный", "Звёздный", "Северный", "Лесной", "Морской", "Небесный", "Весёлый", "Одинокий",
        ],
        ["pt_BR"] =
        [
            "O", "A", "Super", "Mega", "Ultra", "Pequeno", "Grande", "Preto", "Vermelho", "Azul", "Branco", "Dourado", "Sombrio", "Bravo", "Louco",
            "Sábio", "Velho", "Jovem", "Último", "Primeiro", "Feroz", "Veloz", "Calmo", "Furioso", "Sagrado", "Maldito", "Eterno", "Real", "Selvagem",
            "Secreto", "Gigante", "Alegre", "Esperto", "Leal", "Nobre", "Livre", "Perdido", "Divino", "Fatal", "Gelado", "Ardente", "Tóxico",
            "Fantasma", "Sombra", "Trovão", "Ferro", "Aço", "Turbo", "Feliz", "Valente",
        ],
    };

    /// <summary>
    /// These words are joined straight to the name, with no space: Anna and "Slayer" give
    /// AnnaSlayer. That is why some Japanese, Korean and Chinese entries begin with their own
    /// particle, such as "の怒り", "의 분노" or "之怒", and read as "the wrath of" the name. The Korean
    /// ones hold the space they need inside the word. A pick goes by position, so a word that is
    /// entered twice, such as "会長", comes up twice as often as its neighbours. A new locale needs a
    /// row here as well as in Prefixes, or its names mix its own words with English ones.
    /// </summary>
    public static readonly Dictionary<string, string[]> Suffixes = new()
    {
        ["en_US"] =
        [
            "Slayer", "Killer", "God", "XD", "TV", "Pro", "GG", "Master", "Chief", "Boy", "Girl", "Man", "Woman", "Kid", "Baby", "Lord", "King",
            "Queen", "Prince", "Princess", "Duke", "Baron", "Knight", "Squire", "Page", "Jester", "Wizard", "Warlock", "Mage", "Druid", "Ranger",
            "Rogue", "Bard", "Paladin", "Crusader", "Templar", "Viking", "Saxon", "Celt", "Pict", "Roman", "Briton", "English", "Welsh", "Scottish",
            "Irish", "American", "Canadian", "Australian", "Global",
        ],
        ["en_GB"] =
        [
            "Lad", "Bloke", "Guvnor", "Knight", "Squire", "Mate", "Lass", "Duke", "Earl", "Baron", "Butler", "Baker", "Archer", "Smith", "Miller",
            "Mason", "Fletcher", "Cooper", "Hunter", "Fisher", "Piper", "Ranger", "Rider", "Sailor", "Captain", "Major", "Colonel", "Admiral",
            "Soldier", "Scholar", "Poet", "Wizard", "Witch", "Giant", "Badger", "Fox", "Hound", "Hare", "Otter", "Raven", "Robin", "Rook", "Stag",
            "Swan", "Terrier", "Teapot", "Biscuit", "Crumpet", "Brolly", "Wellies",
        ],
        ["de"] =
        [
            "Meister", "König", "Ritter", "Jäger", "Held", "Krieger", "Kaiser", "Graf", "Baron", "Herzog", "Fürst", "Schmied", "Müller", "Bäcker",
            "Kapitän", "Pirat", "Räuber", "Zauberer", "Magier", "Druide", "Schütze", "Reiter", "Wächter", "Wanderer", "Riese", "Zwerg", "Drache",
            "Wolf", "Bär", "Fuchs", "Adler", "Falke", "Rabe", "Löwe", "Tiger", "Hai", "Dachs", "Igel", "Kobold", "Geist", "Schatten", "Blitz",
            "Donner", "Hammer", "Panzer", "Profi", "Boss", "Chef", "Kumpel", "Zocker",
        ],
        ["ja"] =
        [
            "騎士", "精霊", "殺手", "伝説", "の怒り", "の心", "会長", "社長", "隊長", "将軍", "剣士", "忍者", "侍", "魔王", "勇者", "賢者", "狩人", "番人", "旅人", "王子", "姫", "竜", "狼",
            "虎", "鷹", "熊", "狐", "猫", "兎", "亀", "の牙", "の爪", "の翼", "の影", "の夢", "の剣", "の盾", "師匠", "先生", "博士", "船長", "店長", "部長", "名人", "達人", "職人", "番長",
            "会長", "社長", "の魂",
        ],
        ["ko"] =
        [
            "전사", "정령", "킬러", "전설", "의 분노", "의 마음", "회장", "사장", "대장", "장군", "기사", "궁수", "법사", "도적", "사냥꾼", "파수꾼", "나그네", "왕자", "공주", "용", "늑대", "호랑이",
            "독수리", "곰", "여우", "고양이", "토끼", "거북이", "의 송곳니", "의 날개", "의 그림자", "의 꿈", "의 검", "의 방패", "스승", "선생", "박사", "선장", "점장", "명인", "달인", "고수",
            "형님", "누나", "회장", "사장", "의 영혼", "의 노래",
        ],
        ["zh_CN"] =
        [
            "战神", "精灵", "杀手", "传说", "之怒", "之心", "法师", "术士", "牧师", "猎人", "武僧", "死亡骑士", "德鲁伊", "剑客", "刺客", "骑士", "将军", "船长", "队长", "王子", "公主", "大师",
            "宗师", "浪人", "游侠", "巨龙", "苍狼", "猛虎", "雄鹰", "黑熊", "灵狐", "野猫", "之刃", "之盾", "之翼", "之影", "之魂", "之梦", "老板", "博士", "先生", "少年", "法师", "术士", "牧师",
            "猎人", "武僧", "死亡骑士", "德鲁伊", "守卫",
        ],
        ["fr"] =
        [
            "Maître", "Roi", "Chevalier", "Chasseur", "Héros", "Guerrier", "Prince", "Duc", "Comte", "Baron", "Capitaine", "Pirate", "Sorcier",
            "Mage", "Druide", "Archer", "Gardien", "Voyageur", "Géant", "Nain", "Dragon", "Loup", "Ours", "Renard", "Aigle", "Faucon", "Corbeau",
            "Lion", "Tigre", "Requin", "Lapin", "Hérisson", "Chat", "Chien", "Fantôme", "Éclair", "Tonnerre", "Marteau", "Bouclier", "Épée",
            "Boulanger", "Forgeron", "Marin", "Poète", "Champion", "Chef", "Patron", "Pote", "Joueur", "Filou",
        ],
        ["es"] =
        [
            "Maestro", "Rey", "Caballero", "Cazador", "Héroe", "Guerrero", "Príncipe", "Duque", "Conde", "Barón", "Capitán", "Pirata", "Brujo",
            "Mago", "Druida", "Arquero", "Guardián", "Viajero", "Gigante", "Enano", "Dragón", "Lobo", "Oso", "Zorro", "Águila", "Halcón", "Cuervo",
            "León", "Tigre", "Tiburón", "Conejo", "Erizo", "Gato", "Perro", "Fantasma", "Rayo", "Trueno", "Martillo", "Escudo", "Espada", "Panadero",
            "Herrero", "Marinero", "Poeta", "Campeón", "Jefe", "Patrón", "Amigo", "Jugador", "Pillo",
        ],
        ["ru"] =
        [
            "Мастер", "Король", "Рыцарь", "Охотник", "Герой", "Воин", "Князь", "Граф", "Барон", "Царь", "Капитан", "Пират", "Колдун", "Маг", "Друид",
            "Лучник", "Страж", "Странник", "Великан", "Гном", "Дракон", "Волк", "Медведь", "Лис", "Орёл", "Сокол", "Ворон", "Лев", "Тигр", "Акула",
            "Заяц", "Ёж", "Кот", "Пёс", "Призрак", "Гром", "Молот", "Щит", "Меч", "Пекарь", "Кузнец", "Моряк", "Поэт", "Чемпион", "Вождь", "Босс",
            "Друг", "Игрок", "Хитрец", "Богатырь",
        ],
        ["pt_BR"] =
        [
            "Mestre", "Rei", "Cavaleiro", "Caçador", "Herói", "Guerreiro", "Príncipe", "Duque", "Conde", "Barão", "Capitão", "Pirata", "Bruxo",
            "Mago", "Druida", "Arqueiro", "Guardião", "Viajante", "Gigante", "Anão", "Dragão", "Lobo", "Urso", "Raposa", "Águia", "Falcão", "Corvo",
            "Leão", "Tigre", "Tubarão", "Coelho", "Ouriço", "Gato", "Cachorro", "Fantasma", "Raio", "Trovão", "Martelo", "Escudo", "Espada",
            "Padeiro", "Ferreiro", "Marinheiro", "Poeta", "Campeão", "Chefe", "Patrão", "Amigo", "Jogador", "Malandro",
        ],
    };
}
